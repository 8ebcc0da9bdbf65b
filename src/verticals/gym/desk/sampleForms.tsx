/*
 * Two practice forms that keep what is typed in a draft and answer a press with a message built
 * from it. Neither sends a call, so the buttons only have to check that the needed text is there
 * and then make room for the next person.
 */
import {
  Button,
  Choices,
  Field,
  FormCard,
  formatTime,
  Note,
  Page,
  said,
  Tip,
  useDraft,
} from '../../../kit';

/** How the desk works at its fastest, shown without a server: nothing is recorded here. */

const SAMPLE = 'Sample data: this form shows how it works and saves nothing.';

export function DeskCheckinScreen() {
  const { entry, bind, clear } = useDraft({ who: '' });
  // Trimmed, so that spaces alone leave the button disabled.
  const who = entry.who.trim();
  return (
    <Page title="Quick check-in">
      <Note>{SAMPLE}</Note>
      <FormCard>
        <Field big label="Name or phone" kind="name" hint="Ann" {...bind('who')} />
        <Button
          label="Check in"
          disabled={!who}
          onPress={() => {
            said(`${who} is in · ${formatTime(Date.now())}`, 'Sample data: nothing was saved');
            // Empties the name for the next person at the door.
            clear();
          }}
        />
      </FormCard>
      <Tip
        title="Why it has to be this fast"
        body="A name, a tap, and the door. Anything slower gets skipped at six in the morning."
      />
    </Page>
  );
}

export function DeskTakeScreen() {
  const { entry, bind, edit } = useDraft({
    who: '',
    what: 'Monthly renewal',
    amount: '3,500',
    method: 'M-Pesa',
  });
  // The amount stays text and is only checked for being there, so 3,500 keeps its comma in the
  // message.
  const [who, amount] = [entry.who.trim(), entry.amount.trim()];
  return (
    <Page title="Quick payment">
      <Note>{SAMPLE}</Note>
      <FormCard>
        <Field label="Who" kind="name" hint="Ann Wairimu" {...bind('who')} />
        <Field label="What for" hint="Monthly renewal" {...bind('what')} />
        <Field big label="How much" kind="amount" hint="3,500" {...bind('amount')} />
        <Choices label="Paid how" options={['Cash', 'M-Pesa']} {...bind('method')} />
        <Button
          label="Take the payment"
          disabled={!who || !amount}
          onPress={() => {
            // The end date is fixed text and does not follow from what is chosen.
            said(
              `KSh ${amount} from ${who} by ${entry.method} · runs to 2 September`,
              'Sample data: nothing was saved',
            );
            // Only the name is emptied; purpose, amount and method stay for the next payer.
            edit({ who: '' });
          }}
        />
      </FormCard>
      <Tip title="The date it runs to" body="A renewal, a new member, or a day pass." />
    </Page>
  );
}
