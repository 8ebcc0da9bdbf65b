import {
  Button,
  Choices,
  Field,
  FormCard,
  isValid,
  Loaded,
  notice,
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
import { jobCreate, jobStaff, jobTemplates, type Template } from './calls';
import { costOf, estimate, marginOf } from './sums';

const CUSTOM = 0;
const DEPOSIT = 0.5;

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
  /** The quantities are held as they are typed. */
  lines: [] as { material_id: number; name: string; unit: string; qty: string; price: number }[],
};

/** Prices a job from its materials and hours, and shows what is left before it is promised. */
export function Quote({ goInstead }: ScreenProps) {
  const templates = useLoad(jobTemplates);
  const staff = useLoad(jobStaff);
  const { entry, edit, bind, clear } = useDraft(EMPTY);

  const hours = readQuantity(entry.hours, 0);
  const price = readAmount(entry.price, 0);
  const deposit = readAmount(entry.deposit, 0);
  const due = entry.due ? readDay(entry.due) : false;
  const lines = entry.lines.map(({ material_id, price: unit_price, qty }) => ({
    material_id,
    unit_price,
    qty: readQuantity(qty, 0),
  }));
  const read = lines.flatMap(({ qty, ...line }) => (isValid(qty) ? [{ ...line, qty }] : []));
  const isReadable = isValid(hours) && isValid(price) && read.length === lines.length;
  const cost = isReadable ? estimate(read, hours) : 0;
  const margin = isReadable ? marginOf(price, cost) : 0;
  const isBelow = isReadable && price > 0 && cost > price;

  const save = useSave(jobCreate, {
    done: ({ name, margin_pct }) => {
      clear();
      goInstead('jc-dashboard');
      said('Job Created', `${name}\nMargin: ${margin_pct}%`);
    },
  });
  const choose = (id: number, known: Template[]) => {
    const template = known.find(one => one.id === id);
    if (!template) return edit({ template: CUSTOM, lines: [] });
    const { estimated_hours = 0, default_price = 0, materials = [] } = template;
    edit({
      template: id,
      hours: String(estimated_hours),
      price: String(Math.round(default_price)),
      deposit: String(Math.round(default_price * DEPOSIT)),
      lines: materials.map(({ material_id, material_name, unit, quantity, unit_price }) => ({
        material_id,
        name: material_name,
        unit,
        qty: String(quantity),
        price: unit_price,
      })),
    });
  };
  const submit = () => {
    if (!isReadable || !isValid(deposit) || !(due === false || isValid(due))) return;
    if (!entry.customer_name.trim()) return notice('Error', 'Customer name is required');
    if (price <= 0) return notice('Error', 'Quoted price must be positive');
    save.send({
      customer_name: entry.customer_name.trim(),
      customer_phone: entry.customer_phone,
      template_id: entry.template || false,
      description: entry.description,
      materials: read.map(({ material_id, qty }) => ({ material_id, qty })),
      estimated_hours: hours,
      quoted_price: price,
      deposit_amount: deposit,
      due_date: due,
      assigned_worker_ids: entry.workers,
      notes: '',
    });
  };

  return (
    <Page
      title="Quote a Job"
      footer={
        <Button
          label="Create Job"
          busyLabel="Creating..."
          disabled={!isReadable || !isValid(deposit) || !(due === false || isValid(due))}
          busy={save.sending()}
          onPress={submit}
        />
      }
    >
      <Loaded load={templates}>
        {({ templates: known = [] }) => (
          <Choices
            label="Template (optional)"
            options={[
              { value: CUSTOM, label: 'Custom' },
              ...known.map(({ id, name }) => ({ value: id, label: name })),
            ]}
            value={entry.template}
            onChange={id => choose(id, known)}
          />
        )}
      </Loaded>
      <FormCard>
        <Field
          label="Customer Name *"
          kind="name"
          hint="e.g. Grace Njeri"
          {...bind('customer_name')}
        />
        <Field label="Customer Phone" kind="phone" hint="+254..." {...bind('customer_phone')} />
        <Field label="Description" kind="note" hint="Job details..." {...bind('description')} />
        <Field label="Estimated Hours" kind="quantity" {...bind('hours')} />
      </FormCard>
      {entry.lines.length ? (
        <>
          <SectionLabel>Materials</SectionLabel>
          <FormCard>
            {entry.lines.map((line, i) => {
              const qty = lines[i]?.qty;
              return (
                <Field
                  key={line.material_id}
                  label={line.name}
                  kind="quantity"
                  after={`${line.unit} · ${isValid(qty) ? wholeMoney(costOf(Number(qty), line.price)) : ''}`}
                  value={line.qty}
                  onChange={text =>
                    edit({
                      lines: entry.lines.map(one => (one === line ? { ...one, qty: text } : one)),
                    })
                  }
                />
              );
            })}
          </FormCard>
        </>
      ) : null}
      <FormCard>
        <Field label="Quoted Price" kind="amount" {...bind('price')} />
        <Field label="Deposit" kind="amount" {...bind('deposit')} />
        <Field label="Due Date" kind="day" hint="YYYY-MM-DD" {...bind('due')} />
      </FormCard>
      {isReadable ? (
        <StatGrid
          stats={[
            { label: 'Estimated Cost', value: wholeMoney(cost) },
            {
              label: 'Margin',
              value: `${margin.toFixed(1)}%${isBelow ? ' BELOW COST' : ''}`,
              tone: isBelow ? 'bad' : margin >= 20 ? 'good' : 'warn',
            },
          ]}
        />
      ) : null}
      <Loaded load={staff}>
        {({ staff: people = [] }) =>
          people.length ? (
            <Ticks
              label="Assign Workers"
              options={people.map(({ id, name }) => ({ value: id, label: name }))}
              {...bind('workers')}
            />
          ) : null
        }
      </Loaded>
    </Page>
  );
}
