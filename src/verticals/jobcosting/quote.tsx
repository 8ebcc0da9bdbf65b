/*
 * Turns what is typed into a job quote: text in the draft is read into numbers, priced against the
 * chosen template's materials, and sent as a new job. On each render readQuote takes the draft and
 * the template found in the loaded list, and gives back the material lines, the first unreadable
 * field, the job to send and the price with its cost. The screen's button, its messages and the
 * margin panel all follow from that one result. Choosing a template only fills the draft, so its
 * figures can be typed over afterwards.
 */
import {
  asksWho,
  Button,
  bindPerson,
  Choices,
  choicesOf,
  Field,
  FormCard,
  isValid,
  join,
  Loaded,
  LoadFailure,
  Page,
  readAmount,
  readDay,
  readQuantity,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  Ticks,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../kit';
import { jobCreate, jobCustomers, jobStaff, jobTemplates, type Template } from './calls';
import { homeOf, marginTone } from './looks';
import { estimate, marginOf } from './sums';

/**
 * Has to stay falsy, because `entry.template || false` turns it into "no template" in what is
 * sent. No real template may have this id.
 */
const CUSTOM = 0;
/**
 * The share of a template's default price that is proposed as deposit: a price of 1001 gives
 * 500.5, rounded to 501.
 */
const DEPOSIT = 0.5;

/**
 * Figures are held as the text that was typed, so a half-typed number stays in its field until it
 * can be read.
 */
const EMPTY = {
  template: CUSTOM,
  customer_name: '',
  customer_phone: '',
  description: '',
  hours: '',
  price: '',
  deposit: '',
  due: '',
  workers: [] as number[],
  /** What was typed in place of the template's quantities, by line. */
  quantities: {} as Record<number, string>,
};

/** Reads what was typed: line by line, and as the job that is sent, once all of it is readable. */
function readQuote(entry: typeof EMPTY, template?: Template) {
  const hours = readQuantity(entry.hours, 0);
  const price = readAmount(entry.price, 0);
  const deposit = readAmount(entry.deposit, 0);
  const due = readDay(entry.due);
  const lines = (template?.materials ?? []).map(({ quantity, ...line }) => {
    // An emptied field holds '' and `??` lets that through, so it stays empty under the finger.
    // Only a line that was not touched falls back to the template's quantity.
    const typed = entry.quantities[line.id] ?? String(quantity);
    return { ...line, typed, qty: readQuantity(typed, 0) };
  });
  // Lines that cannot be read drop out here, so a `read` shorter than `lines` means that some
  // quantity is still wrong.
  const read = lines.flatMap(({ qty, ...line }) => (isValid(qty) ? [{ ...line, qty }] : []));
  // The order is that of the fields on the form, so the message names the topmost one to put
  // right. With nothing wrong the empty array leaves `wrong` undefined.
  const [wrong] =
    [
      ['Estimated Hours', hours],
      ...lines.map(({ material_name, qty }) => [material_name, qty]),
      ['Quoted Price', price],
      ['Deposit', deposit],
      ['Due Date', due],
    ].find(([, value]) => value === 'unreadable') ?? [];
  // No cost can be told from part of the lines. The last test covers a draft whose template is not
  // in the list, for instance while the list loads: id 7 against CUSTOM differs, and without this
  // stop the job would go out with no materials.
  if (
    !isValid(hours) ||
    !isValid(price) ||
    read.length < lines.length ||
    entry.template !== (template?.id ?? CUSTOM)
  )
    return { lines, wrong };
  // An unreadable deposit or day makes this false, yet the price and cost are still returned
  // below, so the margin stays in view while those two are corrected. A day left empty is sent as
  // false.
  const job = isValid(deposit) &&
    due !== 'unreadable' && {
      customer_name: entry.customer_name.trim(),
      customer_phone: entry.customer_phone,
      template_id: entry.template || (false as const),
      description: entry.description,
      materials: read.map(({ material_id, qty }) => ({ material_id, qty })),
      estimated_hours: hours,
      quoted_price: price,
      deposit_amount: deposit,
      due_date: due !== 'empty' && due,
      assigned_worker_ids: entry.workers,
      notes: '',
    };
  // Two hours and 3 pieces at 50 cost 2 * 330 + 150 = 810; at a price of 1000 that leaves a margin
  // of 19%.
  return { lines, wrong, job, priced: { price, cost: estimate(read, hours) } };
}

/** Prices a job from its materials and hours, and shows what is left before it is promised. */
export function QuoteScreen({ goInstead, me }: ScreenProps) {
  const templates = useLoad(jobTemplates);
  const staff = useLoad(jobStaff);
  const customers = useLoad(jobCustomers, { search: '' });
  const { entry, edit, bind, form } = useDraft(EMPTY, { about: false });

  // Prices come from the template as it is now, also when the form was left to put one right.
  const { lines, wrong, job, priced } = readQuote(
    entry,
    templates.data?.templates?.find(({ id }) => id === entry.template),
  );

  const save = useSave(jobCreate, {
    form,
    // Compared with undefined and not just tested for truth, so that a margin of 0 is still told.
    done: ({ name, margin_pct }) => {
      goInstead(homeOf(me));
      said('Job Created', join(name, margin_pct !== undefined && `Margin: ${margin_pct}%`));
    },
  });
  // Overwrites hours, price and deposit with the template's own, and clears the typed quantities
  // because they belong to the lines of the template before. Going back to Custom changes the
  // template alone: the figures stay as a start, and the materials vanish as there is no template
  // to take them from.
  const choose = (id: number) => {
    const chosen = templates.data?.templates?.find(one => one.id === id);
    if (!chosen) return edit({ template: CUSTOM });
    const { estimated_hours = 0, default_price = 0 } = chosen;
    edit({
      template: id,
      hours: String(estimated_hours),
      price: String(Math.round(default_price)),
      deposit: String(Math.round(default_price * DEPOSIT)),
      quantities: {},
    });
  };
  // The first reason that applies wins. The price is tested last because `job` exists only once
  // everything is readable.
  const missing =
    (!entry.customer_name.trim() && 'Customer name is required') ||
    (wrong && `Check "${wrong}"`) ||
    (job && !job.quoted_price && 'Quoted price must be positive');

  // Takes either the text of what is missing or the job itself; it gets neither while the draft's
  // template cannot be found.
  const button = save.button(missing || job);
  const who = { name: entry.customer_name, phone: entry.customer_phone };

  // The button's own onPress is replaced, so it must come after the spread. With nothing missing,
  // asksWho comes first, and a truthy answer from it ends the press there. Otherwise the press
  // goes on to the save, also when something is missing.
  return (
    <Page
      title="Quote a Job"
      footer={
        <Button
          label="Create Job"
          busyLabel="Creating..."
          {...button}
          onPress={async () =>
            (!missing && (await asksWho(who, customers.data?.customers))) || button.onPress()
          }
        />
      }
    >
      <Loaded load={templates}>
        {({ templates: known = [] }) => (
          <Choices
            label="Template (optional)"
            options={[{ value: CUSTOM, label: 'Custom' }, ...choicesOf(known)]}
            value={entry.template}
            onChange={choose}
            optional
          />
        )}
      </Loaded>
      <FormCard>
        <Field
          label="Customer Name *"
          kind="name"
          hint="e.g. Grace Njeri"
          {...bindPerson(
            who,
            ({ name, phone }, known) =>
              edit(
                { customer_name: name, ...(phone !== undefined && { customer_phone: phone }) },
                known,
              ),
            customers.data?.customers,
          )}
        />
        <LoadFailure load={customers} title="Could not load the customers to suggest" />
        <Field label="Customer Phone" kind="phone" hint="+254..." {...bind('customer_phone')} />
        <Field label="Description" kind="note" hint="Job details..." {...bind('description')} />
        <Field label="Estimated Hours" kind="quantity" {...bind('hours')} />
      </FormCard>
      {lines.length ? (
        <>
          <SectionLabel>Materials</SectionLabel>
          <FormCard>
            {lines.map(({ id, material_name, unit, unit_price, typed, qty }) => (
              <Field
                key={id}
                label={material_name}
                kind="quantity"
                after={join(unit, isValid(qty) && wholeMoney(qty * unit_price))}
                value={typed}
                onChange={text => edit({ quantities: { ...entry.quantities, [id]: text } })}
              />
            ))}
          </FormCard>
        </>
      ) : null}
      <FormCard>
        <Field label="Quoted Price" kind="amount" {...bind('price')} />
        {priced ? <Margin {...priced} /> : null}
        <Field label="Deposit" kind="amount" {...bind('deposit')} />
        <Field label="Due Date" kind="day" hint="YYYY-MM-DD" {...bind('due')} />
      </FormCard>
      <Loaded load={staff}>
        {({ staff: people = [] }) =>
          people.length ? (
            <Ticks label="Assign Workers" options={choicesOf(people)} {...bind('workers')} />
          ) : null
        }
      </Loaded>
    </Page>
  );
}

/** What is left of the price. */
function Margin({ price, cost }: { price: number; cost: number }) {
  // The sign is tested before rounding: a price of 800 against a cost of 1000 shows "-25.0% BELOW
  // COST". A price of 0 counts as a margin of 0.
  const margin = marginOf(price, cost);
  return (
    <StatGrid
      stats={[
        { label: 'Estimated Cost', value: wholeMoney(cost) },
        {
          label: 'Margin',
          value: `${margin.toFixed(1)}%${margin < 0 ? ' BELOW COST' : ''}`,
          tone: marginTone(margin),
        },
      ]}
    />
  );
}
