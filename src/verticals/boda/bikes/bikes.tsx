/*
 * Lists the fleet with its counts, warns about papers that run out, and holds the form that adds
 * or edits a bike. The counts and warnings are worked out from the same loaded list that fills the
 * rows. Two permissions shape the screen: one opens adding and editing, the other shows the
 * purchase price inside the form. One form serves both uses, and the presence of an id tells an
 * edit from a new bike.
 */
import {
  daysBetween,
  EntryForm,
  type FormProps,
  humanize,
  isValid,
  join,
  type Line,
  Lines,
  may,
  RecordList,
  readDay,
  type ScreenProps,
  StatGrid,
  today,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { BIKE_STATUS, OWED } from '../looks';
import { type Bike, type BikeStatus, bodaBikes, bodaSaveBike } from './calls';

/**
 * The form starts on "Boxer", which has to remain one of these.
 */
const MAKES = ['Boxer', 'TVS', 'Captain', 'Other'];
/**
 * Derived from the looks table, so the form offers the same words as the pills. The cast is needed
 * because Object.entries returns its keys as plain strings.
 */
const STATUSES = Object.entries(BIKE_STATUS).map(([value, { text }]) => ({
  value: value as BikeStatus,
  label: text,
}));

/** Papers that run out within so many days are listed. */
const SOON = 30;

/** What runs out soon, or did. */
export const papers = ({ id, plate, ...bike }: Bike): Line[] =>
  (['insurance', 'inspection', 'licence'] as const).flatMap(paper => {
    // The field name is built from the paper's name, so a new paper in the list above needs a
    // matching "_expiry" field on the bike. An expiry of false or none is handled as an empty
    // text.
    const expiry = readDay(bike[`${paper}_expiry`] || '');
    // A paper without a readable date gives no line at all, not a warning.
    if (!isValid(expiry)) return [];
    // Counted from today to the expiry, so it is negative once the day has passed: an expiry three
    // days back gives -3 and reads "expired 3 days ago".
    const days = daysBetween(today(), expiry);
    const name = humanize(paper);
    // The limit itself is left out: 29 days ahead is listed, 30 is not. There is no lower limit,
    // so an expired paper stays listed however old it is.
    if (days >= SOON) return [];
    return [
      {
        key: `${id} ${paper}`,
        label: plate,
        value: days < 0 ? `${name} expired ${-days} days ago` : `${name} expires in ${days} days`,
        tone: days < 0 ? 'bad' : OWED,
      },
    ];
  });

/** Every bike of the fleet: who has it, what it loses, which papers run out. */
export function BikesScreen({ me }: ScreenProps) {
  const load = useLoad(bodaBikes);
  const { bikes = [] } = load.data ?? {};
  // Counts over the whole loaded list, whatever is typed in the search. Stolen bikes have no
  // figure of their own, so the three statuses can add up to less than the total.
  const count = (status: BikeStatus) => bikes.filter(bike => bike.status === status).length;
  // Governs both the add button and opening a row; without it the list can only be read.
  const changes = may('day', me);
  // Shared by both ways in: adding passes an empty record, opening a row passes that bike.
  const form = (bike: Partial<Bike>, close: () => void) => (
    <BikeForm bike={bike} mayPrice={may('business', me)} onClose={close} />
  );
  return (
    <RecordList
      title="Bikes"
      line="Who rides which, and what needs doing"
      add={changes && { label: '+ Add bike', form: close => form({}, close) }}
      load={load}
      failed="Could not load bikes"
      rows={() => bikes}
      empty={['No bikes yet', 'Add your first bike.']}
      search={{
        hint: 'Search a plate or rider',
        // Searching by rider works through the name on the bike itself, so the riders need not be
        // loaded here.
        texts: ({ plate, rider_name, make }) => [plate, rider_name, make],
      }}
      head={() => (
        <>
          <StatGrid
            stats={[
              { label: 'Bikes', value: bikes.length },
              { label: 'Earning', value: count('earning'), tone: 'good' },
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
        pill: BIKE_STATUS[status ?? 'earning'] ?? BIKE_STATUS.earning,
      })}
      open={changes ? form : undefined}
    />
  );
}

/**
 * Without an id the bike is new: it is sent with id 0 and starts as idle, while an edit without a
 * status starts as earning.
 */
function BikeForm({
  bike,
  mayPrice,
  ...form
}: FormProps & { bike: Partial<Bike>; mayPrice: boolean }) {
  // The list does not bring the year and the price: an edit that leaves them empty must not send 0.
  const ifEmpty = bike.id ? undefined : 0;
  // Year and price are blanked in the record on purpose, so the fields open empty. In the entry,
  // the three expiry days come after the typed values so that their fallback takes effect: a day
  // left empty is sent as false, the form the call expects for "no date", instead of being
  // dropped.
  return (
    <EntryForm
      {...form}
      title={bike.id ? 'Edit bike' : 'Add bike'}
      record={{ ...bike, make: bike.make || undefined, year: undefined, purchase_price: undefined }}
      fields={{
        plate: {
          label: 'Number plate *',
          kind: 'capitals',
          hint: 'KMFA 123B',
          need: 'Enter the number plate',
        },
        make: { label: 'Make', options: MAKES, start: 'Boxer' },
        model: { label: 'Model' },
        year: { label: 'Year', kind: 'whole', ifEmpty },
        status: { label: 'Status', options: STATUSES, start: bike.id ? 'earning' : 'idle' },
        insurance_expiry: { label: 'Insurance ends', kind: 'day' },
        inspection_expiry: { label: 'Inspection ends', kind: 'day' },
        licence_expiry: { label: 'Licence ends', kind: 'day' },
        purchase_price: {
          label: 'Purchase price (KSh)',
          kind: 'amount',
          ifEmpty,
          when: mayPrice,
        },
      }}
      call={bodaSaveBike}
      entry={typed => ({
        bike_id: bike.id ?? 0,
        ...typed,
        insurance_expiry: typed.insurance_expiry ?? false,
        inspection_expiry: typed.inspection_expiry ?? false,
        licence_expiry: typed.licence_expiry ?? false,
      })}
      button="Save bike"
      done={(_, { plate }) => [`Bike ${bike.id ? 'updated' : 'added'} — ${plate}`]}
    />
  );
}
