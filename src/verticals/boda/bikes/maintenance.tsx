/*
 * Lists the services that bikes need, with the most pressing first, and leads from one to the
 * repair form. The loaded services are copied, sorted and grouped by the same rank, which
 * `sectionOf` gives, and that rank also picks the colour of the text that `urgency` writes. The
 * head counts come from the server's own totals, not from the rows. Logging a service hands its
 * plate and type to the repair screen.
 */
import {
  ButtonRow,
  formatNumber,
  join,
  Pill,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { badPill, goodPill, OWED, owedPill } from '../looks';
import { bodaMaintenance, SERVICES, type Service } from './calls';

/** Up to so many km before a service the distance says more than the date. */
const NEAR = 600;

/**
 * In the order of the ranks from `sectionOf`; the tones in `row` follow the same order, so change
 * the three together.
 */
const SECTIONS = ['Overdue', 'Upcoming', 'On schedule'];
/**
 * Overdue wins where both flags are set.
 */
const sectionOf = ({ is_overdue, is_upcoming }: Service) => (is_overdue ? 0 : is_upcoming ? 1 : 2);

const km = (distance = 0) => `${formatNumber(distance)} km`;

/**
 * The distance speaks first if it has run out: -120 km gives "120 km overdue", while 300 km left
 * and -4 days give "4 days overdue".
 */
function urgency(service: Service) {
  const { is_overdue, is_upcoming, km_until_due, days_until_due } = service;
  if (is_overdue)
    return km_until_due < 0
      ? `${km(-km_until_due)} overdue`
      : `${Math.abs(days_until_due)} days overdue`;
  if (!is_upcoming) return 'On schedule';
  // With 450 km left it says "450 km to go"; with 900 km, or with none, it falls back on the days.
  return km_until_due > 0 && km_until_due <= NEAR
    ? `${km(km_until_due)} to go`
    : `${days_until_due} days to go`;
}

/** Which bike needs which service, and when. */
export function MaintenanceScreen({ go }: ScreenProps) {
  const schedule = useLoad(bodaMaintenance);
  return (
    <RecordList
      title="Maintenance schedule"
      load={schedule}
      failed="Could not load schedule"
      rows={answer => [...(answer.services ?? [])].sort((a, b) => sectionOf(a) - sectionOf(b))}
      empty={[
        'No service schedules',
        'Set up maintenance intervals first to start tracking services.',
      ]}
      search={{
        hint: 'Search a plate or rider',
        texts: ({ bike_plate, rider_name }) => [bike_plate, rider_name],
      }}
      head={({ overdue_count: overdue = 0, upcoming_count: upcoming = 0, services = [] }) =>
        services.length ? (
          <ButtonRow>
            {overdue > 0 ? <Pill {...badPill(`${overdue} overdue`)} /> : null}
            {upcoming > 0 ? <Pill {...owedPill(`${upcoming} upcoming this week`)} /> : null}
            {overdue || upcoming ? null : <Pill {...goodPill('All on schedule')} />}
          </ButtonRow>
        ) : null
      }
      section={service => SECTIONS[sectionOf(service)] ?? ''}
      row={service => {
        const { id, bike_plate, service_type, rider_name } = service;
        // A distance left out counts as 0, and the lines below then show the date alone.
        const { last_done_date, last_done_km = 0, next_due_date, next_due_km = 0 } = service;
        return {
          key: `${id} ${service_type}`,
          title: bike_plate,
          lines: [
            SERVICES[service_type] ?? service_type,
            rider_name || 'Unassigned',
            join(`Last: ${last_done_date || 'Never'}`, last_done_km > 0 && km(last_done_km)),
            join(`Due: ${next_due_date || '-'}`, next_due_km > 0 && km(next_due_km)),
          ],
          right: urgency(service),
          rightTone: ['bad', OWED, 'good'][sectionOf(service)],
          actions: [
            {
              label: 'Log service',
              // The names must match the props of `RepairScreen`, which finds the bike by this
              // plate and fills in the description from this type.
              onPress: () => go('boda-repair', { bike_plate, service_type }),
            },
          ],
        };
      }}
    />
  );
}
