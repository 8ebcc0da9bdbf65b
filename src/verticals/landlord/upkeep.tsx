/*
 * Covers the upkeep of the houses: faults are reported and listed, tenants are written to, and
 * expenses are recorded. A fault report goes through the outbox, so it can be made without a
 * network, while a message is sent by an ordinary save. Both keep what is typed in a draft, whose
 * `form` is handed to the save, and the button gets its entry only once that is complete.
 */
import { useOutbox } from '../../core/offline/useOutbox';
import {
  Button,
  choicesOf,
  EntryForm,
  Field,
  FormCard,
  formatAmount,
  join,
  Loaded,
  Page,
  plural,
  RecordList,
  type ScreenProps,
  said,
  Ticks,
  Tip,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  landlordExpenseSave,
  landlordIssueSave,
  landlordIssues,
  landlordMessage,
  landlordTenants,
} from './calls';
import { given } from './looks';

/** The caretaker writes down what is broken, with or without a network. */
export function CaretakerReportScreen() {
  const { entry, bind, form } = useDraft({ unit: '', what: '', who: '', how_bad: '' });
  const save = useOutbox(landlordIssueSave, {
    form,
    title: ({ unit, what }) => join(unit.trim(), what.trim()),
    // Also runs when the report was only put aside: without an `answer` the message says that it
    // waits on the phone, so nobody takes it for delivered.
    done: (answer, { unit, what }) => {
      const kept = answer
        ? 'recorded, with your name against it.'
        : 'waits on this phone for a network.';
      said('Saved', `${unit.trim()} · ${what.trim()} — ${kept}`);
    },
  });
  // Spaces alone do not count as filled in. While one of the four fields is blank, the button is
  // handed false in place of the entry.
  const isComplete = Object.values(entry).every(text => text.trim());
  return (
    <Page title="Report a fault">
      <FormCard>
        <Field big label="Which unit" kind="capitals" hint="B4" {...bind('unit')} />
        <Field label="What is wrong" hint="Blocked drain" {...bind('what')} />
        <Field label="Who told you" kind="name" hint="Mary Wambui" {...bind('who')} />
        <Field label="How bad" hint="Cannot use the bathroom" {...bind('how_bad')} />
        <Button
          icon="plus"
          label={isComplete ? 'Report it' : 'Fill it in first'}
          {...save.button(isComplete && entry)}
        />
      </FormCard>
      <Tip
        title="How bad is a different question from what is wrong"
        body="A blocked drain and an unusable bathroom are the same fault with different urgency. The caretaker is the only person standing there, so he is the one who can say which it is."
      />
    </Page>
  );
}

/** What was reported. */
export function IssuesScreen({ go }: ScreenProps) {
  const issues = useLoad(landlordIssues);
  return (
    <RecordList
      title="Repairs"
      action={<Button small label="+ Report" onPress={() => go('caretaker-report')} />}
      load={issues}
      empty="No repairs yet"
      row={({ id, unit, what, how_bad, who, date }) => ({
        key: id,
        over: unit,
        title: what,
        lines: [how_bad, join(who, date)],
      })}
    />
  );
}

/** Writes to tenants, to one or to all. */
export function MessageScreen() {
  const tenants = useLoad(landlordTenants);
  const { entry, bind, form } = useDraft({ to: [] as number[], text: '' });
  const save = useSave(landlordMessage, {
    form,
    // Counts the ids that were sent, not the ticks in the draft, which may have changed by then.
    done: (_, { tenant_ids }) => {
      said(`Sent to ${plural(tenant_ids.length, 'tenant')}`);
    },
  });
  // Tenants without a phone are left out, as a text message could not reach them. Until the load
  // has data the list is empty, and arrears of 0 add no 'Owes' to the label.
  const options = choicesOf(
    (tenants.data ?? []).filter(({ phone }) => phone),
    ({ unit, arrears }) => join(unit, arrears ? `Owes ${formatAmount(arrears)}` : ''),
  );
  // Button label, check and sent entry all use this one list, so the number on the button is the
  // number of tenants written to.
  const tenant_ids = tickedOf(options, entry.to);
  // A message of spaces becomes an empty string, which is falsy and so keeps the entry from the
  // button.
  const text = entry.text.trim();
  return (
    <Page
      title="Message"
      line="A text message to your tenants"
      footer={
        <Button
          label={tenant_ids.length ? `Send to ${plural(tenant_ids.length, 'tenant')}` : 'Send'}
          busyLabel="Sending..."
          {...save.button(tenant_ids.length > 0 && text && { tenant_ids, text })}
        />
      }
    >
      <Field label="Message" kind="note" hint="Water is off on Friday morning" {...bind('text')} />
      <Loaded load={tenants}>
        {() => <Ticks all label="To whom" options={options} {...bind('to')} />}
      </Loaded>
    </Page>
  );
}

/**
 * The expense form starts on 'Repairs', so that word has to stay in this list.
 */
const CATEGORIES = [
  'Repairs',
  'Caretaker',
  'Security',
  'Garbage',
  'Water',
  'Electricity',
  'Land rates',
  'Other',
];

/** Writes down what the houses cost. */
export const RecordexpScreen = () => (
  <Page title="Record an expense">
    <FormCard>
      <EntryForm
        fields={{
          category: { label: 'Category', options: CATEGORIES, start: 'Repairs' },
          amount: { label: 'Amount', kind: 'amount', need: 'Enter the amount' },
          note: { label: 'Note (optional)' },
        }}
        call={landlordExpenseSave}
        entry={given}
        button="Record expense"
        done={(_, { category, amount }) => [`${category} · ${formatAmount(amount)} recorded`]}
      />
    </FormCard>
  </Page>
);
