import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  join,
  Loaded,
  money,
  Picker,
  plural,
  RecordList,
  readAmount,
  readQuantity,
  readTime,
  SectionLabel,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import type { Shift } from '../milk/calls';
import { defaultShift, litres, SHIFT_OPTIONS, SHIFTS } from '../words';
import {
  type CostModel,
  dairyRouteSave,
  dairyRoutes,
  dairyTripSave,
  dairyTrips,
  type Route,
} from './calls';

/** The rounds on which milk is fetched. */
export function DairyRoutesScreen() {
  const routes = useLoad(dairyRoutes);
  const form = (route: Partial<Route>, onClose: () => void) => (
    <RouteForm route={route} reload={routes.reload} onClose={onClose} />
  );
  return (
    <RecordList
      title="Routes"
      add={{ label: '+ Add Route', form: close => form({}, close) }}
      load={routes}
      rows={answer => answer.routes}
      empty={['No routes yet', 'Add your first route']}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          `${one.pickup_am} / ${one.pickup_pm}`,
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

function RouteForm({ route, reload, onClose }: FormProps & { route: Partial<Route> }) {
  const isNew = !route.id;
  const { entry, bind } = useDraft({
    name: route.name ?? '',
    pickup_am: route.pickup_am ?? (isNew ? '5:30am' : ''),
    pickup_pm: route.pickup_pm ?? (isNew ? '4:00pm' : ''),
    vehicle_reg: route.vehicle_reg ?? '',
    driver_name: route.driver_name ?? '',
    distance: String(route.distance_km || ''),
  });
  const save = useSave(dairyRouteSave, {
    reload,
    done: ({ name }) => {
      said(`Route '${name}' saved`);
      onClose();
    },
  });
  const { distance, ...texts } = entry;
  const distance_km = readQuantity(distance, 0);
  return (
    <>
      <SectionLabel>{isNew ? 'Add route' : 'Edit route'}</SectionLabel>
      <Field label="Route name *" hint="e.g. Gatundu" {...bind('name')} />
      <Field label="Morning pickup" hint="e.g. 5:30am" {...bind('pickup_am')} />
      <Field label="Evening pickup" hint="e.g. 4:00pm" {...bind('pickup_pm')} />
      <Field
        label="Vehicle registration"
        kind="capitals"
        hint="KDA 123A"
        {...bind('vehicle_reg')}
      />
      <Field label="Driver name" kind="name" hint="Driver name" {...bind('driver_name')} />
      <Field label="Distance (km)" kind="quantity" hint="Distance in km" {...bind('distance')} />
      <FormButtons
        label="Save route"
        onCancel={onClose}
        {...save.button(
          entry.name.trim() &&
            isValid(distance_km) && { route_id: route.id ?? 0, ...texts, distance_km },
          route.id,
        )}
      />
    </>
  );
}

const COSTS: { value: CostModel; label: string }[] = [
  { value: 'per_trip', label: 'Per trip' },
  { value: 'per_litre', label: 'Per litre' },
  { value: 'per_km', label: 'Per km' },
];

/** What it cost to bring the milk in, trip by trip. */
export function DairyTransportScreen() {
  const trips = useLoad(dairyTrips);
  return (
    <RecordList
      title="Transport"
      line={({ trips: list = [] }) => plural(list.length, 'trip')}
      add={{
        label: '+ Add trip',
        form: close => <TripForm reload={trips.reload} onClose={close} />,
      }}
      load={trips}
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
        under: COSTS.find(({ value }) => value === one.cost_model)?.label,
      })}
    />
  );
}

function TripForm({ reload, onClose }: FormProps) {
  const routes = useLoad(dairyRoutes);
  const { entry, bind } = useDraft({
    route_id: undefined as number | undefined,
    shift: defaultShift() as Shift,
    departure: '',
    arrival: '',
    litres: '',
    cost_model: 'per_trip' as CostModel,
    rate: '',
    note: '',
  });
  const save = useSave(dairyTripSave, {
    refused: 'Could not save trip',
    reload,
    done: ({ route, total_cost }, { litres_carried }) => {
      said(`Trip saved - ${route} - ${litres_carried}L - ${wholeMoney(total_cost)}`);
      onClose();
    },
  });
  const { route_id, shift, cost_model, note } = entry;
  const route = routes.data?.routes?.find(({ id }) => id === route_id);
  const departure_time = readTime(entry.departure);
  const arrival_time = readTime(entry.arrival);
  const litres_carried = readQuantity(entry.litres);
  const cost_rate = readAmount(entry.rate);
  const trip =
    route_id &&
    isValid(departure_time) &&
    isValid(arrival_time) &&
    isValid(litres_carried) &&
    isValid(cost_rate)
      ? {
          route_id,
          shift,
          departure_time,
          arrival_time,
          litres_carried,
          cost_model,
          cost_rate,
          note,
        }
      : undefined;
  const units = {
    per_trip: 1,
    per_litre: trip?.litres_carried ?? 0,
    per_km: route?.distance_km ?? 0,
  };
  return (
    <>
      <SectionLabel>Add trip</SectionLabel>
      <Loaded load={routes}>
        {({ routes: list = [] }) => (
          <Picker
            label="Route"
            empty="No routes yet. Add one under Routes"
            {...bind('route_id')}
            options={list.map(({ id, name, vehicle_reg }) => ({
              value: id,
              label: name,
              sub: vehicle_reg,
            }))}
          />
        )}
      </Loaded>
      <Choices label="Shift" options={SHIFT_OPTIONS} {...bind('shift')} />
      <Field label="Departure" kind="time" hint="e.g. 05:30" {...bind('departure')} />
      <Field label="Arrival" kind="time" hint="e.g. 07:15" {...bind('arrival')} />
      <Field label="Litres carried" kind="quantity" {...bind('litres')} />
      <Choices label="Cost" options={COSTS} {...bind('cost_model')} />
      <Field label="Rate (KSh)" kind="amount" {...bind('rate')} />
      {trip ? (
        <StatGrid
          stats={[{ label: 'Trip cost', value: money(trip.cost_rate * units[cost_model]) }]}
        />
      ) : null}
      <Field label="Note (optional)" {...bind('note')} />
      <FormButtons label="Save trip" onCancel={onClose} {...save.button(trip)} />
    </>
  );
}
