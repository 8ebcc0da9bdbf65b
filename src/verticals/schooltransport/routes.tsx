/*
 * Lists the routes, shows one with its stops and children, and edits both the route and its stops.
 * The list leads to the detail screen, which leads to the two editing screens; after a save these
 * go back to the detail screen with the route's id. The screens hand each other nothing but that
 * id, and each reads the route anew with `transportRoute`. The stops are edited as one draft and
 * saved as a whole list, not stop by stop.
 */
import {
  Button,
  ButtonRow,
  EntryForm,
  Field,
  FormCard,
  join,
  Lines,
  Loaded,
  Note,
  notice,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Route,
  type RouteEntry,
  type StopEntry,
  transportRoute,
  transportRouteSave,
  transportRoutes,
  transportStops,
} from './calls';

const morning = ({ am_start, am_end }: RouteEntry) => `${am_start}–${am_end}`;
const afternoon = ({ pm_start, pm_end }: RouteEntry) => `${pm_start}–${pm_end}`;
/**
 * Seats taken out of seats there are: 9 children on a bus for 14 read '9/14'.
 */
const filled = ({ children_count, capacity }: Route) => `${children_count}/${capacity}`;

export function RoutesScreen({ go, link }: ScreenProps) {
  // Kept in a variable because the button below the list needs it as well. That button appears
  // once an answer is there and holds no route, so it does not flash up while the list is still
  // loading.
  const loaded = useLoad(transportRoutes);
  return (
    <RecordList
      title="Routes"
      action={<Button small label="+ Add Route" onPress={link('routeForm')} />}
      load={loaded}
      rows={answer => answer.routes}
      empty={['No routes yet', 'Add your first route to get started']}
      below={
        loaded.data && !loaded.data.routes?.length ? (
          <Button label="Add Route" onPress={link('routeForm')} />
        ) : null
      }
      row={route => ({
        key: route.id,
        title: route.name,
        pill: { text: filled(route) },
        lines: [
          join(route.vehicle || 'No vehicle', route.driver || 'No driver'),
          join(`${route.stops_count} stops`, route.school_name || 'No school'),
          join(`AM ${morning(route)}`, `PM ${afternoon(route)}`),
        ],
        onPress: () => go('routeDetail', { routeId: route.id }),
      })}
    />
  );
}

export function RouteDetailScreen({ routeId, go, link }: ScreenProps & { routeId: number }) {
  const loaded = useLoad(transportRoute, { id: routeId });
  // The heading is drawn outside `Loaded`, before there is a route. Until then the title is
  // 'Route' and the line below stays empty, as 'No school assigned' would be a claim that nobody
  // has checked yet.
  const { name = 'Route', school_name } = loaded.data?.route ?? {};
  return (
    <Page title={name} line={loaded.data && (school_name || 'No school assigned')}>
      <Loaded load={loaded}>
        {({ route, stops = [], children = [] }) =>
          route ? (
            <>
              <Lines
                lines={[
                  { label: 'Vehicle', value: route.vehicle || 'None' },
                  { label: 'Driver', value: route.driver || 'None' },
                  { label: 'AM', value: morning(route) },
                  { label: 'PM', value: afternoon(route) },
                  { label: 'Children', value: filled(route) },
                  { label: 'Stops', value: route.stops_count },
                ]}
              />
              <ButtonRow>
                <Button secondary label="Edit Route" onPress={link('routeForm', { routeId })} />
                <Button secondary label="Manage Stops" onPress={link('manageStops', { routeId })} />
              </ButtonRow>
              <Rows
                label={`Stops (${stops.length})`}
                rows={stops.map(stop => ({
                  key: stop.id,
                  title: `${stop.sequence}. ${stop.name}`,
                  lines: [stop.landmark, stop.pickup_time_am && `AM: ${stop.pickup_time_am}`],
                }))}
              />
              <Rows
                label={`Children (${children.length})`}
                rows={children.map(({ id, name, grade, stop }) => ({
                  key: id,
                  title: name,
                  lines: [join(grade, `Stop: ${stop || 'Not assigned'}`)],
                  onPress: () => go('childDetail', { childId: id }),
                }))}
              />
            </>
          ) : (
            <Note>Route not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

export function RouteFormScreen({ routeId, goInstead }: ScreenProps & { routeId?: number }) {
  // A hook has to run on every render, so a new route passes null instead of leaving the call out.
  const stored = useLoad(transportRoute, routeId ? { id: routeId } : null);
  // One form for both cases. Without a route the fields begin with their `start` values, such as
  // 06:00 and 14 seats. With one, `record` and `id` tie the form to what is stored. The entry
  // carries route_id 0 for a new route, and a capacity left empty falls back to 14.
  const form = (route?: RouteEntry) => (
    <EntryForm
      record={route}
      id={routeId}
      fields={{
        name: {
          label: 'Route Name *',
          hint: 'e.g. Lavington Route',
          need: 'Route name is required',
        },
        school_name: { label: 'School Name', hint: 'e.g. Mwangaza Academy' },
        am_start: { label: 'AM Start', hint: '06:00', start: '06:00' },
        am_end: { label: 'AM End', hint: '07:30', start: '07:30' },
        pm_start: { label: 'PM Start', hint: '15:30', start: '15:30' },
        pm_end: { label: 'PM End', hint: '16:45', start: '16:45' },
        capacity: {
          label: 'Capacity (seats)',
          kind: 'count',
          hint: '14',
          start: 14,
          ifEmpty: 14,
          zero: false,
        },
      }}
      call={transportRouteSave}
      entry={typed => ({ route_id: routeId ?? 0, ...typed })}
      button="Save Route"
      done={({ id }, { name }) => {
        // An edited route keeps the id it was opened with. A new one has none until the answer
        // brings it.
        goInstead('routeDetail', { routeId: routeId ?? id });
        return [`${name} saved`];
      }}
    />
  );
  // An existing route waits for its answer before the form is drawn, so nobody types over defaults
  // that are not its own. A new route has nothing to wait for.
  return (
    <Page title={routeId ? 'Edit Route' : 'New Route'}>
      {routeId ? (
        <Loaded load={stored}>
          {({ route }) => (route ? form(route) : <Note>Route not found</Note>)}
        </Loaded>
      ) : (
        form()
      )}
    </Page>
  );
}

/**
 * Loads the route and leaves the editing to `StopsForm`, which is drawn once the stops are there.
 * It needs them on its first render, as its draft starts from them.
 */
export function ManageStopsScreen({ routeId, goInstead }: ScreenProps & { routeId: number }) {
  const stored = useLoad(transportRoute, { id: routeId });
  return (
    <Page title="Manage Stops" line={stored.data?.route?.name}>
      <Loaded load={stored}>
        {({ route, stops = [] }) =>
          route ? (
            <StopsForm
              routeId={routeId}
              stored={stops}
              onSaved={() => goInstead('routeDetail', { routeId })}
            />
          ) : (
            <Note>Route not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Empty texts rather than missing ones, since the fields are bound to these values.
 */
const blank = (sequence: number) => ({ name: '', landmark: '', sequence, pickup_time_am: '' });

interface StopsFormProps {
  routeId: number;
  stored: StopEntry[];
  onSaved: () => void;
}

/**
 * Edits the stops of a route in a draft. Changes make a new list and leave the old objects alone,
 * and nothing is sent before Save Stops. Two rules hold throughout: the list has at least one
 * stop, and a stop keeps its `sequence`, which also serves as the key of its card.
 */
function StopsForm({ routeId, stored, onSaved }: StopsFormProps) {
  // Copies just the four fields that are sent. The stored id does not go along, and a missing
  // landmark or time becomes an empty text.
  const start = stored.map(({ name, landmark, sequence, pickup_time_am }) => ({
    name,
    landmark: landmark || '',
    sequence,
    pickup_time_am: pickup_time_am || '',
  }));
  // A route without stops starts with one blank card at 10. The draft belongs to this route's id.
  const { entry, edit, form } = useDraft({ stops: start.length ? start : [blank(10)] }, routeId);
  const { stops } = entry;
  const save = useSave(transportStops, { form, refused: 'Save failed', done: onSaved });
  // Ties a field to one stop of the current list. The stop is found by identity and not by name,
  // so two stops that are both still blank do not change together. The same holds for Remove.
  const bind = (stop: StopEntry, field: 'name' | 'landmark' | 'pickup_time_am') => ({
    value: stop[field],
    onChange: (text: string) =>
      edit({ stops: stops.map(one => (one === stop ? { ...one, [field]: text } : one)) }),
  });
  // A name of spaces counts as missing, and a single nameless stop holds back the whole list.
  // Landmark and time may stay empty.
  const submit = () =>
    stops.every(({ name }) => name.trim())
      ? save.send({ id: routeId, stops }, routeId)
      : notice('Error', 'Stop name is required');
  // New stops are numbered ten above the highest: after 10, 20 and 30 comes 40, also when 20 was
  // removed. The highest of an empty list would be -Infinity, which is why Remove is not offered
  // for the last stop that is left.
  return (
    <>
      {stops.map((stop, i) => (
        <FormCard key={stop.sequence}>
          <SectionLabel>{`Stop ${i + 1}`}</SectionLabel>
          <Field label="Stop name *" kind="name" {...bind(stop, 'name')} />
          <Field label="Landmark (optional)" {...bind(stop, 'landmark')} />
          <Field label="AM pickup time" hint="e.g. 06:25" {...bind(stop, 'pickup_time_am')} />
          {stops.length > 1 ? (
            <Button
              small
              secondary
              danger
              label="Remove"
              onPress={() => edit({ stops: stops.filter(one => one !== stop) })}
            />
          ) : null}
        </FormCard>
      ))}
      <Button
        secondary
        label="+ Add Stop"
        onPress={() =>
          edit({
            stops: [...stops, blank(Math.max(...stops.map(({ sequence }) => sequence)) + 10)],
          })
        }
      />
      <Button label="Save Stops" busy={save.sending()} onPress={submit} />
    </>
  );
}
