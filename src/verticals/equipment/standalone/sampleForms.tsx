/*
 * Both screens keep what is typed in a draft from useDraft, work out from it on every render
 * whether the form is complete, and enable the button accordingly. Pressing the button builds a
 * sentence from the draft and passes it to said; no call is made and no record is kept. The tables
 * of targets, groups and templates supply the choices, and their keys are also the values held in
 * the draft. A key and the starting value that names it therefore have to change together.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  join,
  money,
  Note,
  Page,
  plural,
  readAmount,
  said,
  Tip,
  useDraft,
} from '../../../kit';
import { COSTS } from './office';

/** Two forms that show how something is done, and do nothing. */

const SAMPLE = 'Sample data: this form shows how it works and saves nothing.';
/**
 * Both forms pass this to said ahead of their sentence. The sentence itself is worded as if the
 * thing had happened, such as "Sent to 4 customers", so this is the part that tells the user it
 * did not.
 */
const NOTHING_DONE = 'Sample data: nothing was saved or sent';

/**
 * The keys are the choices under "Against what", and each value is merely the hint shown in the
 * "Which one" field for that choice. A hint never ends up in the recorded sentence.
 */
const TARGETS: Record<string, string> = {
  'A hire': 'Grace’s wedding',
  'A vehicle': 'KDA 417M',
  'The yard': 'Leave blank for the yard',
};

/** An expense, and what it is against. */
export function RecordExpenseScreen() {
  // Every field is held as text, the amount too, so it has to go through readAmount before it can
  // be compared or formatted. The starting category must be one of COSTS and the starting against
  // a key of TARGETS, or the form opens with a choice that is not on offer.
  const { entry, bind, edit } = useDraft({
    what: '',
    amount: '',
    category: 'Crew wages',
    against: 'A hire',
    which: '',
  });
  // Trimming first means that a description of spaces alone counts as empty and keeps the button
  // disabled.
  const what = entry.what.trim();
  const amount = readAmount(entry.amount);
  // The result is not strictly a boolean: with no description it is the empty string. That does no
  // harm, as it is used only as a condition and through !. An amount must be both valid and above
  // zero, so a parsed 0 is refused.
  const isReady = what && isValid(amount) && amount > 0;
  // This runs only from the button, which is disabled until the form is ready, so it does not
  // check the description or the amount again.
  const record = () => {
    // A blank "Which one" falls back to the kind of target in lower case. With "The yard" chosen
    // and nothing typed, the sentence ends "against the yard."; with "KDA 417M" typed, it ends
    // "against KDA 417M."
    const target = entry.which.trim() || entry.against.toLowerCase();
    // The sentence is put together before the draft is cleared below, from the same values that
    // decided the form was ready.
    const sentence = join(what, money(amount), entry.category.toLowerCase(), `against ${target}.`);
    said(NOTHING_DONE, sentence);
    // Category and target are left as they were, so several expenses of one kind can be entered in
    // a row. Emptying the description also disables the button again, so a second press cannot
    // repeat the entry.
    edit({ what: '', amount: '', which: '' });
  };
  // The hint of "Which one" is looked up from the current target, so it changes with the choice
  // above it, while text already typed there stays. Until the form is ready, the button label says
  // what is needed instead of what it does.
  return (
    <Page title="Record expense">
      <Note>{SAMPLE}</Note>
      <Field label="What was it for" hint="Lorry fuel, trip to Machakos" {...bind('what')} />
      <Field label="How much" kind="amount" hint="3,200" {...bind('amount')} />
      <Choices label="Category" options={COSTS} {...bind('category')} />
      <Choices label="Against what" options={Object.keys(TARGETS)} {...bind('against')} />
      <Field label="Which one" hint={TARGETS[entry.against]} {...bind('which')} />
      <Button
        icon="wallet"
        label={isReady ? 'Record it' : 'What, and how much'}
        disabled={!isReady}
        onPress={record}
      />
      <Tip
        title="Point it at the hire it belongs to"
        body="Fuel against a job is cost of that hire. Fuel against nothing is overhead, and overhead is where a yard's margin hides. It is the same KSh 3,200 either way — only one of them tells you whether the Machakos run was worth taking."
      />
    </Page>
  );
}

/**
 * Each number is a fixed sample count, not a lookup of real customers. It feeds the line under
 * each choice, the note below the message and the button label. The key 'One customer' is also
 * compared by its exact text in the screen below, so renaming it here alone would hide the
 * customer field.
 */
const GROUPS: Record<string, number> = {
  'One customer': 1,
  'Everyone out now': 4,
  'Overdue only': 2,
  'Booked this week': 3,
};

/**
 * The keys are offered under "Start from", and the text is copied into the draft, where it can be
 * edited without changing the template.
 */
const TEMPLATES: Record<string, string> = {
  'Booking confirmed': 'Your booking is confirmed. Deposit received. We load at 7am on the day.',
  'Due back tomorrow':
    'A reminder that your hire is due back tomorrow. Late days are charged at the daily rate.',
  Overdue:
    'Your hire was due back and is still out. Please bring it in today so we can count it with you.',
  'Deposit refunded': 'Your kit came back counted. The balance of your deposit has been sent.',
};

/** A message to one customer or to many. */
export function SendMessageScreen() {
  // The message starts as a copy of the starting template's text, so the two literals must name
  // the same key. Picking another template later replaces the whole message, including anything
  // typed by hand, whereas editing the message leaves the template choice as it is.
  const { entry, bind, edit } = useDraft({
    group: 'One customer',
    customer: '',
    template: 'Booking confirmed',
    message: TEMPLATES['Booking confirmed'] ?? '',
  });
  // A group that is not in the table counts as one phone, which keeps the note and the button
  // label readable.
  const count = GROUPS[entry.group] ?? 1;
  // Used for each group's own number and again for the chosen one: 1 gives "one phone", 4 gives "4
  // phones".
  const phones = (many: number) => (many === 1 ? 'one phone' : `${many} phones`);
  // This decides whether the customer field is shown, whether a name is required, and how the
  // button and the closing sentence are worded.
  const isOne = entry.group === 'One customer';
  // The name stays in the draft when another group is chosen, although its field is hidden. It is
  // ignored then and shows again if the user returns to one customer.
  const customer = entry.customer.trim();
  // The trimmed text is used for both the check and the character count, so spaces at either end
  // are not counted: " Hello " shows as 5 characters.
  const message = entry.message.trim();
  // A message is always required, a customer name only for a single customer. "Overdue only" is
  // ready as soon as there is some text.
  const isReady = message && (!isOne || customer);
  // One customer is named as typed, while a group is given by number, so "Overdue only" passes 2
  // to plural.
  const who = isOne ? customer : plural(count, 'customer');
  // The label tests readiness first, then whether there is one recipient: an unfinished form asks
  // for the message even if the missing part is the customer name, and a finished one for four
  // people reads "Send to 4". Unlike the expense form, the draft is kept after sending, so the
  // same message can be sent again to another group.
  return (
    <Page title="Send a message">
      <Note>{SAMPLE}</Note>
      <Choices
        label="Who it goes to"
        options={Object.entries(GROUPS).map(([value, many]) => ({
          value,
          label: value,
          sub: phones(many),
        }))}
        {...bind('group')}
      />
      {isOne ? (
        <Field label="Which customer" kind="name" hint="Grace Njeri" {...bind('customer')} />
      ) : null}
      <Choices
        label="Start from"
        options={Object.keys(TEMPLATES)}
        value={entry.template}
        onChange={template => edit({ template, message: TEMPLATES[template] })}
      />
      <Field
        label="The message"
        kind="note"
        note={`${message.length} characters · ${phones(count)}`}
        {...bind('message')}
      />
      <Button
        icon="chart"
        label={!isReady ? 'Write the message' : isOne ? 'Send it' : `Send to ${count}`}
        disabled={!isReady}
        onPress={() =>
          said(
            NOTHING_DONE,
            `Sent to ${who}. It is on the message history with the time and who sent it.`,
          )
        }
      />
      <Tip
        title="A reminder before the date beats a chase after it"
        body="The yard's two overdue hires were both confirmed by message and never reminded. One template, sent the day before, costs nothing and is the difference between counting kit in and driving to Machakos to find it."
      />
    </Page>
  );
}
