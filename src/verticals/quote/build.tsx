/*
 * Lets a user put together a quote and send it, keeping everything typed in one draft. The
 * customer, the lines and the notes change that draft through `edit`, and the totals are worked
 * out afresh from its lines on each render. A template arrives in two steps: choosing it stores
 * its id, and once its lines are loaded `Fill` passes them into the draft and clears the id. A
 * customer can be added from a sheet on the way and is then chosen at once.
 */
import {
  ask,
  Button,
  Choices,
  choicesOf,
  EntryForm,
  Field,
  type FormProps,
  join,
  Link,
  Loaded,
  may,
  money,
  notice,
  Page,
  Picker,
  plural,
  type ScreenProps,
  SectionLabel,
  Sheet,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  type CustomerRow,
  quoteCreate,
  quoteCustomerSave,
  quoteCustomers,
  quoteTemplate,
  quoteTemplates,
} from './calls';
import { Fill, LineFields, readLine, readLines, type TypedLine, typeLine } from './lines';
import { costAndMargin } from './looks';
import { totalsOf } from './sums';

/**
 * The id and the name are enough, because a customer who was just added has nothing else yet.
 */
type Chosen = Pick<CustomerRow, 'id' | 'name'> & Partial<CustomerRow>;

const EMPTY = {
  /** Whoever was just added may not be on the list yet. */
  customer: undefined as Chosen | undefined,
  /** Its lines are on their way. */
  template: undefined as number | undefined,
  lines: [] as TypedLine[],
  /** By customer: when they are put right the lines stay, and only the notes are about the person. */
  notes: {} as Record<number, string>,
};

/** Builds a quote: for whom, the lines, and what is left after the cost. */
export function CreateQuoteScreen({ goInstead, me }: ScreenProps) {
  const { entry, edit, form } = useDraft(EMPTY, { about: false });
  const { customer, lines } = entry;
  // Key 0 holds what is typed before a customer is chosen, and it shows for each customer without
  // notes of their own. With {0: "Call first"}, customer 7 starts from that text and typing stores
  // a copy under 7, leaving 0 as it was. Because of `??`, notes that were emptied on purpose stay
  // empty.
  const notes = entry.notes[customer?.id ?? 0] ?? entry.notes[0] ?? '';
  const [open, setOpen] = useOpenHere();
  const customers = useLoad(quoteCustomers);
  const templates = useLoad(quoteTemplates);
  // Null as long as no template is chosen, as there is no id to ask with.
  const template = useLoad(quoteTemplate, entry.template ? { template_id: entry.template } : null);
  const read = readLines(lines);
  // Unreadable lines count as none here, so these sums may be shown only where `read` is there
  // too, as the button and the grid both check.
  const sums = totalsOf(read ?? []);

  const save = useSave(quoteCreate, {
    form,
    done: ({ id, number }) => {
      goInstead('qi-quote-detail', { quoteId: id });
      said('Quote Created', number);
    },
  });
  // Reports one problem at a time, in the order of the form. The early returns also ensure that a
  // customer and readable lines exist when the quote is sent.
  const submit = () => {
    if (!customer) return notice('Error', 'Select a customer');
    if (!lines.length) return notice('Error', 'Add at least one line item');
    if (!read) {
      // `readLines` fails as a whole, so the lines are read one by one to name the first that is
      // wrong.
      const wrong = lines.find(line => !readLine(line));
      return notice('Error', `${wrong?.description}: check the quantity and the prices`);
    }
    save.send({ customer_id: customer.id, lines: read, notes });
  };
  // Asks first only if there are lines to lose. Agreeing changes nothing but the template id; the
  // present lines stay until the new ones have arrived.
  const fill = async (id: number) => {
    if (
      !lines.length ||
      (await ask('Use this template?', 'Its lines replace those of this quote.', 'Use it'))
    )
      edit({ template: id });
  };

  // Editing a line clears the template, so that lines still on their way do not replace what was
  // just typed. A template without lines keeps the present ones. A chosen customer missing from
  // the loaded list is put in front of it, as the picker could not show them otherwise.
  return (
    <Page
      title="New Quote"
      footer={
        <Button
          label={lines.length && read ? `Save Quote · ${money(sums.total)}` : 'Save Quote'}
          disabled={template.waiting}
          busy={save.sending()}
          onPress={submit}
        />
      }
    >
      <Loaded load={customers}>
        {({ customers: known = [] }) => (
          <Picker
            label="Customer"
            hint="Search a customer"
            empty="No customers yet"
            most={4}
            options={choicesOf(
              [
                ...(customer && !known.some(({ id }) => id === customer.id) ? [customer] : []),
                ...known,
              ],
              ({ company, quote_count }) =>
                join(company, quote_count && plural(quote_count, 'quote')),
            )}
            value={customer?.id}
            onChange={(id, name = '') => edit({ customer: id ? { id, name } : undefined })}
          />
        )}
      </Loaded>
      {customer ? null : <Link label="+ New customer" onPress={() => setOpen('customer')} />}
      {open ? (
        <NewCustomer
          known={customers.data?.customers}
          onClose={() => setOpen(undefined)}
          onAdded={customer => edit({ customer })}
        />
      ) : null}

      <Loaded load={templates}>
        {({ templates: known = [] }) =>
          known.length ? (
            <Choices
              label="Templates"
              options={choicesOf(known)}
              value={entry.template}
              onChange={fill}
            />
          ) : null
        }
      </Loaded>
      <Loaded load={template}>
        {({ template: { lines: filled = [] } = {} }) => (
          <Fill
            lines={filled.map(typeLine)}
            onFill={next => edit({ lines: next.length ? next : lines, template: undefined })}
          />
        )}
      </Loaded>

      <SectionLabel>Line Items</SectionLabel>
      <LineFields
        prices={may('business', me) ? 'all' : 'open'}
        lines={lines}
        onChange={next => edit({ lines: next, template: undefined })}
      />
      {lines.length && read ? (
        <StatGrid stats={[{ label: 'Total', value: money(sums.total) }, ...costAndMargin(sums)]} />
      ) : null}
      <Field
        label="Notes"
        kind="note"
        value={notes}
        onChange={text => edit({ notes: { ...entry.notes, [customer?.id ?? 0]: text } })}
      />
    </Page>
  );
}

/**
 * `known` is undefined until the customers have loaded; the form then works without asking about
 * namesakes.
 */
interface NewCustomerProps extends FormProps {
  known?: CustomerRow[];
  onAdded: (one: Chosen) => void;
}

/**
 * The space added to both names makes whole words match: "mary" raises the question for "Mary Ann"
 * but not for "Maryam". It works one way only, so typing "Mary Ann" does not find a plain "Mary".
 */
const NewCustomer = ({ known = [], onAdded, ...form }: NewCustomerProps) => (
  <Sheet title="New Customer" onClose={form.onClose}>
    <EntryForm
      {...form}
      fields={{
        name: { label: 'Name', kind: 'name', need: 'Customer name required' },
        phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
      }}
      call={quoteCustomerSave}
      // The list has no numbers that could tell them.
      question={({ name }) =>
        known.some(one => `${one.name} `.toLowerCase().startsWith(`${name} `.toLowerCase()))
          ? [
              `Who is ${name}?`,
              'Choose them from the customers, if they are there.',
              'Somebody new',
              'Back',
            ]
          : undefined
      }
      button="Save customer"
      done={({ id }, { name }) => {
        // The id comes from the answer and the name from what was typed, which together make the
        // draft's customer without reloading the list.
        onAdded({ id, name });
        return ['Customer added', name];
      }}
    />
  </Sheet>
);
