import {
  Choices,
  colors,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  isValid,
  notice,
  Picker,
  RecordList,
  Rows,
  readAmount,
  readDay,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Child, childChoice } from '../calls';
import { daycareInstalmentCreate, daycareInstalments } from './calls';

const FILLS: Record<string, string> = {
  paid: colors.primary,
  pending: tw.amber500,
  late: tw.red500,
};

/** Fees that are paid in parts, each with its day. */
export function DaycareInstalmentScreen() {
  const load = useLoad(daycareInstalments);
  const { plans = [], children = [] } = load.data ?? {};
  return (
    <RecordList
      title="Fee Instalment Plans"
      add={{
        label: '+ Create Plan',
        form: close => <PlanForm options={children} reload={load.reload} onClose={close} />,
      }}
      load={load}
      // Each plan is a card of its own.
      rows={() => []}
      row={() => ({ title: '' })}
      empty={plans.length ? undefined : 'No instalment plans yet.'}
      head={() =>
        plans.map(({ id, child_name, total_amount, status, instalments = [] }) => (
          <Rows
            key={id}
            rows={[
              { title: child_name, lines: [`Total: ${total_amount} | Status: ${status}`] },
              ...instalments.map((part, i) => ({
                title: `#${i + 1} - ${part.amount} due ${part.due_date}`,
                pill: {
                  text: humanize(part.status),
                  fill: FILLS[part.status] ?? tw.slate400,
                  ink: '#FFFFFF',
                },
              })),
            ]}
          />
        ))
      }
    />
  );
}

function PlanForm({ options, reload, onClose }: FormProps & { options: readonly Child[] }) {
  const { entry, bind } = useDraft({
    child: undefined as number | undefined,
    amount: '',
    count: 3,
    due: '',
  });
  const save = useSave(daycareInstalmentCreate, {
    reload,
    done: () => {
      said('Instalment plan created');
      onClose();
    },
  });
  const create = () => {
    const [total_amount, first_due_date] = [readAmount(entry.amount), readDay(entry.due)];
    if (!entry.child || !total_amount || total_amount === 'empty' || first_due_date === 'empty')
      notice('Error', 'Fill all fields');
    else if (isValid(total_amount) && isValid(first_due_date))
      save.send({
        child_id: entry.child,
        total_amount,
        instalment_count: entry.count,
        first_due_date,
      });
  };
  return (
    <>
      <Picker label="Select Child" options={options.map(childChoice)} {...bind('child')} />
      <Field label="Total Amount" kind="amount" hint="e.g. 12000" {...bind('amount')} />
      <Choices
        label="Instalments"
        options={[2, 3, 4].map(value => ({ value, label: String(value) }))}
        {...bind('count')}
      />
      <Field label="First Due Date (YYYY-MM-DD)" kind="day" {...bind('due')} />
      <FormButtons label="Create Plan" busy={save.sending()} onPress={create} onCancel={onClose} />
    </>
  );
}
