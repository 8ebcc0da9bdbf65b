import {
  Choices,
  daysBetween,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  isValid,
  join,
  type Line,
  Lines,
  RecordList,
  readAmount,
  readDay,
  readWhole,
  SectionLabel,
  StatGrid,
  said,
  today,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { BAD, GOOD, OWED } from '../looks';
import { type Bike, type BikeStatus, bodaBikes, bodaSaveBike } from './calls';
import { STATUS } from './status';

const MAKES = ['Boxer', 'TVS', 'Captain', 'Other'];

/** Papers that run out within so many days are listed. */
const SOON = 30;

/** What runs out soon, or did. */
const papers = ({ id, plate, ...bike }: Bike): Line[] =>
  (['insurance', 'inspection', 'licence'] as const).flatMap(paper => {
    const expiry = readDay(bike[`${paper}_expiry`] || '');
    if (!isValid(expiry)) return [];
    const days = daysBetween(today(), expiry);
    const name = humanize(paper);
    if (days >= SOON) return [];
    return [
      {
        key: `${id} ${paper}`,
        label: plate,
        value: days < 0 ? `${name} expired ${-days} days ago` : `${name} expires in ${days} days`,
        tone: days < 0 ? BAD : OWED,
      },
    ];
  });

/** Every bike of the fleet: who has it, what it loses, which papers run out. */
export function BodaBikesScreen() {
  const load = useLoad(bodaBikes);
  const { bikes = [] } = load.data ?? {};
  const count = (status: BikeStatus) => bikes.filter(bike => bike.status === status).length;
  const form = (bike: Partial<Bike>, close: () => void) => (
    <BikeForm bike={bike} reload={load.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Bikes"
      line="Who rides which, and what needs doing"
      add={{ label: '+ Add bike', form: close => form({}, close) }}
      load={load}
      failed="Could not load bikes"
      rows={() => bikes}
      empty={['No bikes yet', 'Add your first bike.']}
      search={{
        hint: 'Search a plate or rider',
        texts: ({ plate, rider_name, make }) => [plate, rider_name, make],
      }}
      head={() => (
        <>
          <StatGrid
            stats={[
              { label: 'Bikes', value: bikes.length },
              { label: 'Earning', value: count('earning'), tone: GOOD },
              { label: 'Idle', value: count('idle'), tone: OWED },
              { label: 'In repair', value: count('repair') },
            ]}
          />
          <Lines label="Papers to renew" lines={bikes.flatMap(papers)} />
        </>
      )}
      row={({ id, plate, make, status, rider_name, days_idle = 0, idle_cost = 0 }) => ({
        key: id,
        title: join(plate, make || 'Unknown'),
        lines: [
          rider_name || 'No rider',
          status === 'idle' && days_idle > 0
            ? `Idle ${days_idle} days · ${wholeMoney(idle_cost)} lost`
            : undefined,
        ],
        pill: STATUS[status ?? 'earning'] ?? STATUS.earning,
      })}
      open={form}
    />
  );
}

function BikeForm({ bike, reload, onClose }: FormProps & { bike: Partial<Bike> }) {
  const { entry, bind } = useDraft({
    plate: bike.plate ?? '',
    make: bike.make || 'Boxer',
    model: bike.model ?? '',
    year: '',
    status: bike.status ?? (bike.id ? 'earning' : 'idle'),
    insurance: bike.insurance_expiry || '',
    inspection: bike.inspection_expiry || '',
    licence: bike.licence_expiry || '',
    price: '',
  });
  const save = useSave(bodaSaveBike, {
    reload,
    done: (_, { plate }) => {
      said(`Bike ${bike.id ? 'updated' : 'added'} — ${plate}`);
      onClose();
    },
  });
  // The list does not bring these two: what nobody fills in stays as it is.
  const ifEmpty = bike.id ? undefined : 0;
  const year = readWhole(entry.year, ifEmpty);
  const purchase_price = readAmount(entry.price, ifEmpty);
  const days = [entry.insurance, entry.inspection, entry.licence].map(readDay);
  const [insurance_expiry, inspection_expiry, licence_expiry] = days.map(
    expiry => isValid(expiry) && expiry,
  ) as [string | false, string | false, string | false];
  const plate = entry.plate.trim();
  const changed = plate &&
    isValid(year) &&
    isValid(purchase_price) &&
    !days.includes('unreadable') && {
      bike_id: bike.id ?? 0,
      plate,
      make: entry.make,
      model: entry.model.trim(),
      year,
      status: entry.status,
      insurance_expiry,
      inspection_expiry,
      licence_expiry,
      purchase_price,
    };
  const kept = bike.id ? 'Left empty, it stays as it is.' : undefined;
  return (
    <>
      <SectionLabel>{bike.id ? 'Edit bike' : 'Add bike'}</SectionLabel>
      <Field label="Number plate *" kind="capitals" hint="KMFA 123B" {...bind('plate')} />
      <Choices label="Make" options={MAKES} {...bind('make')} />
      <Field label="Model" {...bind('model')} />
      <Field label="Year" kind="whole" note={kept} {...bind('year')} />
      <Choices
        label="Status"
        options={Object.entries(STATUS).map(([value, { text }]) => ({
          value: value as BikeStatus,
          label: text,
        }))}
        {...bind('status')}
      />
      <Field label="Insurance ends" kind="day" {...bind('insurance')} />
      <Field label="Inspection ends" kind="day" {...bind('inspection')} />
      <Field label="Licence ends" kind="day" {...bind('licence')} />
      <Field label="Purchase price (KSh)" kind="amount" note={kept} {...bind('price')} />
      <FormButtons label="Save bike" onCancel={onClose} {...save.button(changed, bike.id)} />
    </>
  );
}
