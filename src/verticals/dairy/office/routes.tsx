/*
 * Lets the office keep the list of milk rounds and record what bringing the milk in has cost. The
 * two screens load separate lists, but a trip is tied to a route: the trip form loads the routes
 * too, to offer them as choices and to find a distance for costs per kilometre. Adding and editing
 * a route share one form builder. The cost shown while a trip is being typed is worked out here
 * for display only; the message after saving takes its figure from the answer.
 */
import {
  cents,
  choicesOf,
  EntryForm,
  type FormProps,
  join,
  Lines,
  Loaded,
  labelOf,
  may,
  money,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { litres, SHIFT_OPTIONS, SHIFTS, useShift } from '../looks';
import {
  type CostModel,
  dairyRouteSave,
  dairyRoutes,
  dairyTripSave,
  dairyTrips,
  type Route,
} from './calls';

/** The rounds on which milk is fetched. */
export function RoutesScreen({ me }: ScreenProps) {
  const routes = useLoad(dairyRoutes);
  // Serves a new route and an existing one, told apart by `id`. Pickup times are suggested for a
  // new route only; an existing one starts from blanks, so that a round without an evening pickup
  // isn't offered 4:00pm as if it had one. A distance of 0 becomes undefined to leave the field
  // empty, and `ifEmpty` supplies the 0 again. A new route goes out with `route_id` 0.
  const form = (route: Partial<Route>, onClose: () => void) => (
    <EntryForm
      title={route.id ? 'Edit route' : 'Add route'}
      record={{ ...route, distance_km: route.distance_km || undefined }}
      fields={{
        name: { label: 'Route name *', hint: 'e.g. Gatundu', need: 'Route name is required' },
        pickup_am: {
          label: 'Morning pickup',
          hint: 'e.g. 5:30am',
          start: route.id ? '' : '5:30am',
        },
        pickup_pm: {
          label: 'Evening pickup',
          hint: 'e.g. 4:00pm',
          start: route.id ? '' : '4:00pm',
        },
        vehicle_reg: { label: 'Vehicle registration', kind: 'capitals', hint: 'e.g. KDA 123A' },
        driver_name: { label: 'Driver name', kind: 'name', hint: 'Driver name' },
        distance_km: {
          label: 'Distance (km)',
          kind: 'quantity',
          hint: 'Distance in km',
          ifEmpty: 0,
        },
      }}
      call={dairyRouteSave}
      entry={typed => ({ route_id: route.id ?? 0, ...typed })}
      button="Save route"
      done={({ name }) => [`Route '${name}' saved`]}
      onClose={onClose}
    />
  );
  // The add button hands `form` an empty object, while a row hands it the stored route. Blank
  // parts are dropped before joining, so a round fetched only in the morning reads "5:30am" and
  // has no loose slash behind it.
  return (
    <RecordList
      title="Routes"
      add={may(dairyRouteSave.for, me) && { label: '+ Add Route', form: close => form({}, close) }}
      load={routes}
      empty={['No routes yet', 'Add your first route']}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          [one.pickup_am, one.pickup_pm].filter(Boolean).join(' / '),
          [one.vehicle_reg, one.driver_name].filter(Boolean).join(' — '),
          join(
            one.distance_km && `${one.distance_km}km`,
            `${one.farmer_count ?? 0} farmers`,
            one.assigned_clerk && `Clerk: ${one.assigned_clerk}`,
          ),
        ],
      })}
      open={form}
    />
  );
}

/**
 * Used twice: as choices in the trip form and, through `labelOf`, as the words under a listed
 * trip. The type stops a value that is no `CostModel`, but doesn't notice a model left out here.
 */
const COSTS: { value: CostModel; label: string }[] = [
  { value: 'per_trip', label: 'Per trip' },
  { value: 'per_litre', label: 'Per litre' },
  { value: 'per_km', label: 'Per km' },
];

/** What it cost to bring the milk in, trip by trip. */
export function TransportScreen({ me }: ScreenProps) {
  const trips = useLoad(dairyTrips);
  return (
    <RecordList
      title="Transport"
      line={({ trips: list = [] }) => plural(list.length, 'trip')}
      add={{
        label: '+ Add trip',
        form: close => <TripForm onClose={close} />,
      }}
      load={trips}
      head={({ trips: all = [] }) =>
        [...new Set(all.map(one => one.route))].map(route => {
          // Trips are grouped by the route's name, in the order in which the names first turn up.
          // Routes of the same name therefore share a block: trips of 120 and 80 litres under one
          // name give 2 trips and 200 litres.
          const own = all.filter(one => one.route === route);
          const cost = money(sum(own, one => one.total_cost));
          return (
            <Lines
              key={route}
              label={route}
              lines={[
                { label: 'Trips', value: own.length },
                { label: 'Litres', value: litres(sum(own, one => one.litres_carried)) },
                may('business', me) && { label: 'Cost', value: cost },
              ]}
            />
          );
        })
      }
      rows={answer => answer.trips}
      empty="No trips recorded yet"
      row={one => ({
        key: one.id,
        title: one.route,
        lines: [
          join(one.date, SHIFTS[one.shift], `${one.departure_time} to ${one.arrival_time}`),
          join(litres(one.litres_carried), one.note),
        ],
        right: money(one.total_cost),
        under: labelOf(COSTS, one.cost_model),
      })}
    />
  );
}

function TripForm({ onClose }: FormProps) {
  const load = useLoad(dairyRoutes);
  const shift = useShift();
  // Gives 0 while no route is chosen or when the chosen one has no distance, so that the cost
  // below is never multiplied by undefined.
  const lengthOf = (route?: number) => load.data?.find(({ id }) => id === route)?.distance_km ?? 0;
  return (
    <Loaded load={load}>
      {routes => (
        <EntryForm
          title="Add trip"
          fields={{
            route_id: {
              label: 'Route',
              options: choicesOf(routes, ({ vehicle_reg }) => vehicle_reg),
              need: routes.length ? 'Choose the route' : 'No routes yet. Add one under Routes',
            },
            shift: { label: 'Shift', options: SHIFT_OPTIONS, start: shift, stays: true },
            departure_time: {
              label: 'Departure',
              kind: 'time',
              hint: 'e.g. 05:30',
              need: 'Enter when it left',
            },
            arrival_time: {
              label: 'Arrival',
              kind: 'time',
              hint: 'e.g. 07:15',
              need: 'Enter when it arrived',
            },
            litres_carried: { label: 'Litres carried', kind: 'quantity', need: 'Enter the litres' },
            cost_model: { label: 'Cost', options: COSTS, start: 'per_trip', stays: true },
            cost_rate: { label: 'Rate (KSh)', kind: 'amount', need: 'Enter the rate', zero: true },
            note: { label: 'Note (optional)' },
          }}
          call={dairyTripSave}
          button="Save trip"
          refused="Could not save trip"
          done={({ route, total_cost }, { litres_carried }) => [
            `Trip saved - ${route} - ${litres_carried}L - ${wholeMoney(total_cost)}`,
          ]}
          onClose={onClose}
        >
          {({ route_id, cost_model, cost_rate = 0, litres_carried = 0 }) => {
            // How many times the rate counts under each model. At a rate of 5, with 300 litres
            // over 12 km, a trip costs 5 per trip, 1,500 per litre or 60 per km. Rate and litres
            // fall back to 0 because the preview is also drawn before they are typed.
            const units = { per_trip: 1, per_litre: litres_carried, per_km: lengthOf(route_id) };
            const cost = cents(cost_rate * units[cost_model]);
            // A cost of 0 shows no preview. That covers an unfinished entry as well as a per-km
            // trip on a route without a distance.
            return cost ? <StatGrid stats={[{ label: 'Trip cost', value: money(cost) }]} /> : null;
          }}
        </EntryForm>
      )}
    </Loaded>
  );
}
