import {
  Button,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  join,
  money,
  Note,
  Page,
  RecordList,
  readWhole,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { quietPill } from '../looks';
import { bodaRiders, type Rider } from '../riders/calls';
import { isActive } from '../riders/picker';
import { listExited, listGuarantors, readAdvances, readStatement, saveRider } from './calls';

const SEARCH = {
  hint: 'Search a rider or plate',
  texts: ({ name, bike_plate, phone }: Rider) => [name, bike_plate, phone],
};

const terms = ({ bike_plate, daily_target }: Pick<Rider, 'bike_plate' | 'daily_target'>) =>
  `${bike_plate || 'No bike'} · Target ${money(daily_target)}/day`;

/** Who rides for the fleet. */
export function Riders({ go }: ScreenProps) {
  const riders = useLoad(bodaRiders);
  return (
    <RecordList
      title="Riders"
      add={{
        label: '+ Add rider',
        form: close => <RiderForm reload={riders.reload} onClose={close} />,
      }}
      load={riders}
      rows={answer => answer.riders}
      empty="No riders yet"
      search={SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [terms(rider), rider.phone],
        pill: isActive(rider) ? undefined : quietPill(rider.status ?? ''),
        onPress: () => go('rider-statement', { id: rider.id }),
      })}
    />
  );
}

function RiderForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ name: '', phone: '', plate: '', target: '' });
  const save = useSave(saveRider, {
    refused: 'Could not save rider',
    reload,
    done: (_, rider) => {
      said(`${rider.name} added`);
      onClose();
    },
  });
  const name = entry.name.trim();
  const bike_plate = entry.plate.trim();
  const daily_target = readWhole(entry.target);
  const rider = name &&
    bike_plate &&
    isValid(daily_target) &&
    daily_target > 0 && { name, phone: entry.phone.trim(), bike_plate, daily_target };
  return (
    <>
      <Field label="Name" kind="name" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Field label="Bike plate" kind="capitals" hint="KMFA 123B" {...bind('plate')} />
      <Field label="Daily target (KSh)" kind="whole" hint="450" {...bind('target')} />
      {rider ? null : <Note>Name, plate and daily target are required.</Note>}
      <FormButtons
        label="Save rider"
        disabled={!rider}
        busy={save.sending()}
        onPress={() => rider && save.send(rider)}
        onCancel={onClose}
      />
    </>
  );
}

const TERMS = 'Hire purchase · KSh 450 a day';

/** Shows how a rider is taken on, and takes nobody on. */
export function NewRider() {
  const { entry, bind } = useDraft({
    name: '',
    phone: '',
    id_number: '',
    bike: '',
    terms: TERMS,
    guarantor: '',
  });
  const [name, bike] = [entry.name.trim(), entry.bike.trim()];
  const [guarantor = ''] = entry.guarantor.split('·');
  const isReady = name && entry.phone.trim() && entry.guarantor.trim();
  return (
    <Page title="New rider">
      <Note>Sample data: this form shows how it works and saves nothing.</Note>
      <Field big label="His name" kind="name" hint="Daniel Muli" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="0700 100 200" {...bind('phone')} />
      <Field label="ID number" kind="code" hint="2•••••8" {...bind('id_number')} />
      <Field label="Which bike" kind="capitals" hint="KMFA 123B · Boxer" {...bind('bike')} />
      <Field label="Terms" hint={TERMS} {...bind('terms')} />
      <Field
        label="Guarantor — name and phone"
        hint="Ruth Muli · 0700 100 300"
        {...bind('guarantor')}
      />
      <Button
        icon="plus"
        label={isReady ? 'Add him and start the handover' : 'Name, phone and guarantor first'}
        disabled={!isReady}
        onPress={() =>
          said(
            'Sample data: nothing was saved',
            `${name} added on ${entry.terms}${bike && `, on ${bike}`}. Guarantor ${guarantor.trim()} is on the agreement. Handover next.`,
          )
        }
      />
      <Tip
        title="The guarantor is not paperwork"
        body="He is the one you call when the rider stops answering. Phone him before the bike leaves the yard."
      />
    </Page>
  );
}

/** Whose statement it is to be. */
export function Statements({ go }: ScreenProps) {
  const riders = useLoad(bodaRiders);
  return (
    <RecordList
      title="Statements"
      line="Select a rider to view their statement"
      load={riders}
      rows={answer => answer.riders}
      empty="No riders yet"
      search={SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [terms(rider)],
        right: '›',
        onPress: () => go('rider-statement', { id: rider.id }),
      })}
    />
  );
}

/** What one rider has paid, and what is left. */
export function RiderStatement({ id }: { id: number }) {
  const statement = useLoad(readStatement, { rider_id: id });
  const { rider } = statement.data ?? {};
  return (
    <RecordList
      title={rider?.name ?? 'Statement'}
      line={rider && terms(rider)}
      load={statement}
      rows={answer => answer.entries}
      empty="No remittances recorded yet"
      head={({ total_paid, total_expected, balance = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Paid', value: money(total_paid), tone: 'good' },
            { label: 'Expected', value: money(total_expected) },
            balance > 0
              ? { label: 'Balance', value: money(balance), tone: 'warn' }
              : { label: 'Balance', value: 'Clear', tone: 'good' },
          ]}
        />
      )}
      row={({ id, date, method, notes, amount }) => ({
        key: id,
        title: date,
        lines: [join(method === 'mpesa' ? 'M-Pesa' : 'Cash', notes)],
        right: money(amount),
        rightTone: 'good',
      })}
    />
  );
}

/** What riders were given ahead, and pay back day by day. */
export function Advances() {
  const advances = useLoad(readAdvances);
  return (
    <RecordList
      title="Advances"
      load={advances}
      rows={answer => answer.advances}
      empty="No advances"
      head={({ total_active = 0 }) =>
        total_active > 0 ? (
          <Tip tone="warn" title={wholeMoney(total_active)} body="Active advances outstanding" />
        ) : null
      }
      row={({ id, rider_name, amount, daily_deduction, state, balance }) => ({
        key: id,
        title: rider_name,
        lines: [`${money(amount)} · ${money(daily_deduction)}/day · ${state}`],
        right: money(balance),
        rightTone: state === 'active' ? 'warn' : 'good',
      })}
    />
  );
}

/** Who stands for whom. */
export function Guarantors() {
  const guarantors = useLoad(listGuarantors);
  return (
    <RecordList
      title="Guarantors"
      load={guarantors}
      empty="No guarantors registered"
      row={({ id, name, phone, rider_name, relationship, id_number }) => ({
        key: id,
        title: name,
        lines: [phone, join(`For ${rider_name}`, relationship, id_number && `ID ${id_number}`)],
      })}
    />
  );
}

/** Who has left the fleet. */
export function Exits() {
  const riders = useLoad(listExited);
  return (
    <RecordList
      title="Exits"
      load={riders}
      empty="No riders have exited"
      row={({ id, name, phone }) => ({ key: id, title: name, lines: [phone || 'No phone'] })}
    />
  );
}
