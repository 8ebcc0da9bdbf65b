/*
 * Three screens for looking after the rooms: turnovers to clean, maintenance issues and cleaning
 * costs. The first two flatten the groups of one reply into a single list, tag each record with a
 * section title and the text it needs, and let one `row` function draw from those tags. The
 * priority table serves both the pills in the issue list and the choices in the report form, which
 * opens from the maintenance screen.
 */
import {
  choicesOf,
  colors,
  EntryForm,
  type FormProps,
  join,
  Loaded,
  money,
  plural,
  RecordList,
  StatGrid,
  tw,
  useLoad,
  useSave,
} from '../../../kit';
import { bnbRooms } from '../calls';
import { badge } from '../looks';
import { Report } from '../report';
import {
  bnbCleaningCost,
  bnbMaintenance,
  bnbReportIssue,
  bnbTurnoverDone,
  bnbTurnovers,
  type Priority,
} from './calls';

/** The rooms to clean, and those that are ready. */
export function MarkCleanScreen() {
  // The `button` tag decides more than a label: a record that has one gets an action, and a record
  // without one is drawn faint with none. The group's size is part of the section title, so with
  // two pending turnovers both records carry 'Needs Cleaning (2)'.
  const turnovers = useLoad(bnbTurnovers);
  // Pending and in-progress turnovers share this call and send nothing but their id, so 'Mark
  // Clean' and 'Done' differ in wording alone.
  const save = useSave(bnbTurnoverDone);
  return (
    <RecordList
      title="Housekeeping"
      load={turnovers}
      rows={({ pending = [], in_progress = [], done_today = [] }) => [
        ...pending.map(one => ({
          ...one,
          section: `Needs Cleaning (${pending.length})`,
          line: `Guest: ${one.guest || 'Unknown'}`,
          button: 'Mark Clean',
        })),
        ...in_progress.map(one => ({
          ...one,
          section: `In Progress (${in_progress.length})`,
          line: 'Cleaning...',
          button: 'Done',
        })),
        ...done_today.map(one => ({
          ...one,
          section: `Completed Today (${done_today.length})`,
          line: `${one.duration}min · KSh ${one.cost ?? 0}`,
          button: undefined,
        })),
      ]}
      section={one => one.section}
      empty="All rooms clean"
      row={one => ({
        key: one.id,
        title: one.room,
        lines: [one.line],
        faint: !one.button,
        actions: one.button
          ? [
              {
                label: one.button,
                secondary: false,
                ...save.button({ turnover_id: one.id }, one.id),
              },
            ]
          : undefined,
      })}
    />
  );
}

/**
 * Typed over `Priority`, so a new member of that union won't compile until it has a colour here.
 * The order of the keys matters too, since the form offers its choices in that order.
 */
const PRIORITIES: Record<Priority, string> = {
  low: colors.primary,
  medium: tw.amber500,
  high: tw.orange500,
  urgent: tw.red500,
};

/**
 * `Object.keys` returns plain strings, hence the cast, which holds as long as the table has no
 * other keys. The second entry comes out as value and label 'medium' with the amber fill, and it
 * is the one the form starts with.
 */
const LEVELS = (Object.keys(PRIORITIES) as Priority[]).map(value => ({
  value,
  label: value,
  fill: PRIORITIES[value],
}));

/** What is broken, and what was mended. */
export function MaintenanceScreen() {
  // An open issue gets a pill even when its priority is missing or unknown: the label is then
  // empty or the raw word in capitals, and the colour is gray. A resolved one has no pill, which
  // is also what makes its row faint. The report date is cut at its first space, so a time after
  // it is dropped, and a cost of 0 is left out like a missing one.
  const issues = useLoad(bnbMaintenance);
  return (
    <RecordList
      title="Maintenance"
      add={{
        label: '+ Report',
        form: close => <IssueForm onClose={close} />,
      }}
      load={issues}
      rows={({ open = [], resolved = [] }) => [
        ...open.map(issue => ({
          ...issue,
          section: `Open (${open.length})`,
          line: join(issue.reported_by, issue.reported_date?.split(' ')[0]),
          pill: badge(
            String(issue.priority ?? '').toUpperCase(),
            PRIORITIES[issue.priority] ?? tw.gray500,
          ),
        })),
        ...resolved.map(issue => ({
          ...issue,
          section: `Resolved (${resolved.length})`,
          line: issue.cost ? `Cost: KSh ${issue.cost}` : '',
          pill: undefined,
        })),
      ]}
      section={issue => issue.section}
      empty="No maintenance issues"
      row={({ id, room, description, line, pill }) => ({
        key: id,
        title: room,
        lines: [description, line],
        faint: !pill,
        pill,
      })}
    />
  );
}

/**
 * Used by both the room and the description, so leaving out either gives the same message, which
 * names both.
 */
const need = 'Select room and describe the issue';

/**
 * Waits for the rooms before it draws the form, because the room choices are built from them. The
 * caller's props are spread first, so the ones written after them win if a name occurs twice.
 */
function IssueForm(form: FormProps) {
  const rooms = useLoad(bnbRooms);
  return (
    <Loaded load={rooms}>
      {({ rooms: list }) => (
        <EntryForm
          {...form}
          fields={{
            room_id: { label: 'Room', options: choicesOf(list), need },
            description: {
              label: 'Description',
              kind: 'note',
              hint: 'Describe the issue...',
              need,
            },
            priority: { label: 'Priority', options: LEVELS, start: 'medium' },
          }}
          call={bnbReportIssue}
          button="Report Issue"
          lacks="Error"
        />
      )}
    </Loaded>
  );
}

/** What cleaning costs, room by room. */
export const CleaningCostScreen = () => (
  <Report
    title="Cleaning Cost"
    call={bnbCleaningCost}
    head={({ total }) => (
      <StatGrid stats={[{ label: 'Total Cleaning Cost', value: money(total) }]} />
    )}
    rows={({ per_room }) => per_room}
    empty="No cleaning data"
    row={one => ({
      key: one.room,
      title: one.room,
      lines: [
        join(
          plural(one.turnovers, 'turnover'),
          `Avg ${money(one.avg_cost)}`,
          `${one.avg_duration ?? 0} min avg`,
        ),
      ],
      right: money(one.total_cost),
    })}
  />
);
