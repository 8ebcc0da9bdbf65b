/*
 * Draws five forms that look like working ones and only answer with a sentence. Each exported
 * screen passes its fields, required labels, button texts and sentence builder to one shared
 * component. A field's label is also its key: the draft, the required list and the sentence all
 * look texts up by it, so a label has to be renamed in all of those places at once. Typing goes
 * into the draft, the trimmed draft decides whether the button can be pressed, and pressing it
 * shows the finished sentence.
 */
import type { ComponentProps } from 'react';
import { Button, Field, Note, Page, said, Tip, useDraft } from '../../../kit';

/**
 * Labels must differ within one form, because each is both the React key and the key in the draft.
 * A label in `needs` that matches no field is never filled in, so the button would stay disabled.
 * `value` and `onChange` are left out of the field type because the form supplies both from its
 * draft.
 */
interface SampleFormProps {
  title: string;
  /** Each starts with its hint, unless it has a `start` of its own. */
  fields: (Omit<ComponentProps<typeof Field>, 'value' | 'onChange'> & { start?: string })[];
  /** These must be filled in. */
  needs: string[];
  /** What the button says: ready, and while something is missing. */
  button: [ready: string, missing: string];
  /**
   * Gets the trimmed text of every field under its label, with '' for a blank one. A field that is
   * not in `needs` can therefore arrive empty, and the sentence has to read well without it.
   */
  sentence: (entry: Record<string, string>) => string;
  tip?: [title: string, body: string];
}

/** Shows how something is recorded, and records nothing. */
function SampleForm({ title, fields, needs, button, sentence, tip }: SampleFormProps) {
  // The defaults apply only to undefined, so `start` wins over `hint`, and a field with neither
  // opens empty. Route, with the hint 'Ichaweri', opens already filled with 'Ichaweri', which is
  // why a form can be pressed straight away.
  const { entry, edit } = useDraft<Record<string, string>>(
    Object.fromEntries(fields.map(({ label, hint = '', start = hint }) => [label, start])),
  );
  // Spaces alone trim to '', which counts as missing below. A label without an entry gives
  // undefined instead of throwing.
  const textOf = (label: string) => entry[label]?.trim();
  // Tests only that some text is there, not what it says: '0' passes, ' ' does not.
  const isReady = needs.every(textOf);
  // Built from `fields` and not from `needs`, so optional texts reach the sentence too. `??`
  // replaces only undefined; a blank text stays ''.
  const texts = Object.fromEntries(fields.map(({ label }) => [label, textOf(label) ?? '']));
  return (
    <Page title={title}>
      <Note>Sample data: this form shows how it works and saves nothing.</Note>
      {fields.map(({ start, ...field }) => (
        <Field
          key={field.label}
          {...field}
          value={entry[field.label] ?? ''}
          onChange={text => edit({ [field.label]: text })}
        />
      ))}
      <Button
        icon="plus"
        label={isReady ? button[0] : button[1]}
        disabled={!isReady}
        onPress={() => said('Sample data: nothing was saved', sentence(texts))}
      />
      {tip ? <Tip title={tip[0]} body={tip[1]} /> : null}
    </Page>
  );
}

/**
 * Starting band has its own `start` because its hint carries an explanation that would otherwise
 * end up in the sentence. The band is optional, and a cleared one arrives as '', so the fallback
 * to 'B' needs `||`; `??` would let the empty text through. Cows and litres are asked for but not
 * repeated in the sentence.
 */
export const NewFarmerScreen = () => (
  <SampleForm
    title="New farmer"
    fields={[
      { label: 'His name', kind: 'name', hint: 'Joseph Maina', big: true },
      { label: 'Route', hint: 'Ichaweri' },
      { label: 'Cows in milk', kind: 'whole', hint: '3' },
      { label: 'Expected litres a day', hint: '14 to 18' },
      { label: 'Starting band', hint: 'B · reviewed after four weeks', start: 'B' },
      { label: 'Paid to', kind: 'phone', hint: '0700 000 212' },
    ]}
    needs={['His name', 'Route', 'Paid to']}
    button={['Add him to the register', 'his name and route and paid to first']}
    sentence={entry =>
      `${entry['His name']} added on the ${entry.Route} route, starting on band ${entry['Starting band'] || 'B'}. First test at the next collection.`
    }
    tip={[
      'Band B, then the tests decide',
      'Nobody starts at the top or at the bottom. After four weeks of tests the band is his own.',
    ]}
  />
);

/**
 * The farmer's text may carry route and band after the name, and only the part before the first '
 * · ' is used: 'Joseph Maina · Ichaweri · band A' becomes 'Joseph Maina'. A plain name passes
 * whole. Left as it opens, the form says '2 bags of Dairy meal, 70kg to Joseph Maina'. The price
 * is neither required nor repeated.
 */
export const IssueInputScreen = () => (
  <SampleForm
    title="Issue an input"
    fields={[
      { label: 'Farmer', kind: 'name', hint: 'Joseph Maina · Ichaweri · band A', big: true },
      { label: 'Item', hint: 'Dairy meal, 70kg' },
      { label: 'Price each', kind: 'amount', hint: 'KSh 2,900' },
      { label: 'How many', hint: '2 bags' },
    ]}
    needs={['Farmer', 'Item', 'How many']}
    button={['Issue it on credit', 'farmer and item and how many first']}
    sentence={({ Farmer = '', Item, 'How many': count }) =>
      `${count} of ${Item} to ${Farmer.split(' · ')[0]} — comes off this cycle’s payout automatically, before the money moves.`
    }
    tip={[
      'Recovered at payout, not chased later',
      'What a farmer takes on credit is taken off before he is paid, so nobody has to ask him for it.',
    ]}
  />
);

/**
 * The three texts in the sentence are exactly the three required ones, so no gap can appear
 * between the dots. 'Paid how' may stay blank because nothing reads it.
 */
export const RecordExpenseScreen = () => (
  <SampleForm
    title="Record an expense"
    fields={[
      { label: 'What it was for', hint: 'Vehicle repairs · KDA 417M', big: true },
      { label: 'How much', kind: 'amount', hint: 'KSh 12,400' },
      { label: 'Category', hint: 'Transport' },
      { label: 'Paid how', hint: 'M-Pesa' },
    ]}
    needs={['What it was for', 'How much', 'Category']}
    button={['Record it', 'what it was for and how much and category first']}
    sentence={entry =>
      `${entry['What it was for']} · ${entry['How much']} · ${entry.Category} — recorded against the route it belongs to.`
    }
    tip={[
      'Against a route, or it tells you nothing',
      'A repair is only dear or cheap next to the litres that the vehicle brought in.',
    ]}
  />
);

/**
 * Only the society name reaches the sentence; the collection point is required all the same.
 * Without a `tip`, the page ends at the button.
 */
export const ProfileScreen = () => (
  <SampleForm
    title="Business profile"
    fields={[
      { label: 'Society name', hint: 'Mlimani Dairy Farmers', big: true },
      { label: 'Collection point', hint: 'Behind the market, beside the chief’s office' },
      { label: 'Registration', hint: 'CS/1042/2019' },
      { label: 'Phone on statements', kind: 'phone', hint: '0700 000 201' },
      { label: 'Manager', kind: 'name', hint: 'Alice Njoki' },
    ]}
    needs={['Society name', 'Collection point']}
    button={['Save the profile', 'society name and collection point first']}
    sentence={entry => `${entry['Society name']} appears on every statement from the next cycle.`}
  />
);

/**
 * The sentence takes no entry, so the answer is the same whatever was typed. The first field still
 * has to be filled before the button can be pressed.
 */
export const PaybillScreen = () => (
  <SampleForm
    title="Paybill"
    fields={[
      { label: 'Payouts sent from', hint: 'Mlimani Bank · 0112…', big: true },
      { label: 'Sent by', hint: 'M-Pesa B2C' },
      { label: 'Buyer payments land in', hint: 'The same account' },
      { label: 'Levy account', hint: 'Separate · KSh 2 a litre' },
    ]}
    needs={['Payouts sent from']}
    button={['Save it', 'payouts sent from first']}
    sentence={() =>
      'Changing where a payout goes out from needs your agent, and the change is written into the audit log with your name on it.'
    }
  />
);
