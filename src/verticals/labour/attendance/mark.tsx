import { StyleSheet, View } from 'react-native';
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Card,
  formatDay,
  join,
  keepAhead,
  Link,
  Loaded,
  may,
  Note,
  Page,
  Pressable,
  Row,
  Rows,
  type ScreenProps,
  SectionLabel,
  said,
  today,
  useDraft,
  useLoad,
  useStep,
} from '../../../kit';
import { markAmong } from '../../../kit/namesakes';
import { type BoardSite, labourBoard } from '../people/calls';
import { labourHistory, labourMark, type Mark } from './calls';
import { after, MARKS, waitingMarks } from './marks';

const dayOf = (date: string) => ({ period_start: date, period_end: date });

/** One site's list for a day: who has no mark yet counts as present until a tap says otherwise. */
export function MarkAttendanceScreen({ goInstead, me }: ScreenProps) {
  const [date, steps] = useStep('day', today(), today());
  const board = useLoad(labourBoard, { date }, { keep: true });
  const history = useLoad(labourHistory, dayOf(date), { keep: true });
  const marks: Record<number, Mark> = {};
  /** `changed` is when: of two lists for a day, the server keeps the one that was changed last. */
  const start = { site_id: 0, waiting: marks, taps: marks, changed: 0 };
  const { entry, edit, clear } = useDraft(start, { of: date, about: 'site_id' });
  const { site_id, waiting, taps, changed } = entry;
  const site = board.data?.find(one => one.site_id === site_id);
  const { deployments = [] } = site ?? {};

  const marked = (id: number) => history.data?.records?.filter(one => one.worker_id === id) ?? [];
  /** Where else somebody worked that day: nobody is paid for it twice. */
  const elsewhere = (id: number) =>
    marked(id).find(one => one.site_id !== site_id && one.status !== 'absent')?.site_name;
  const statusOf = (id: number) =>
    taps[id] ??
    waiting[id] ??
    marked(id).find(one => one.site_id === site_id)?.status ??
    (elsewhere(id) ? 'absent' : 'present');
  const cycle = (id: number) =>
    edit({ taps: { ...taps, [id]: after(statusOf(id)) }, changed: Date.now() });
  const choose = (site_id: number) => {
    // Another phone may have sent a list since.
    history.reload();
    edit({ site_id, waiting: waitingMarks(site_id, date), changed: Date.now() });
  };

  const save = useOutbox(labourMark, {
    title: list => `Attendance of ${list.date}, ${site?.site_name}`,
    done: answer => {
      if (answer?.kept) {
        choose(site_id);
        return said('Not saved', 'Somebody sent a newer list. Check it, and submit again.', 'warn');
      }
      clear();
      said(
        answer ? 'Attendance saved' : 'The attendance waits on this phone until it can be sent',
        site?.site_name,
      );
      if (date === today()) goInstead('labour-attendance-today');
    },
  });
  const workers = [...new Set(deployments.map(({ worker_id }) => worker_id))];
  const list = site &&
    history.data && {
      site_id,
      date,
      shift: 'full' as const,
      entries: workers
        .sort((a, b) => a - b)
        .map(worker_id => ({ worker_id, status: statusOf(worker_id) })),
      sync_ref: `${site_id}-${date}-${changed}`,
    };

  return (
    <Page
      title="Mark Attendance"
      action={may('business', me) ? steps : undefined}
      footer={site ? <Button label="Submit Attendance" {...save.button(list)} /> : null}
    >
      <Loaded load={board}>
        {sites =>
          site ? (
            <>
              <Link label="← Change site" onPress={() => edit({ site_id: 0 })} />
              <SectionLabel>{join(site.site_name, formatDay(date))}</SectionLabel>
              <Note>Tap status to cycle: Present → Absent → Late → Half Day</Note>
              <Loaded load={history}>
                {() => <Workers {...{ deployments, statusOf, elsewhere, cycle }} />}
              </Loaded>
            </>
          ) : (
            <Rows
              label="Select Site"
              rows={sites.map(one => ({
                key: one.site_id,
                title: one.site_name,
                lines: [`${one.deployments?.length ?? 0} deployed`],
                onPress: () => choose(one.site_id),
              }))}
            />
          )
        }
      </Loaded>
    </Page>
  );
}
MarkAttendanceScreen.needs = [
  () => keepAhead(labourBoard, { date: today() }),
  () => keepAhead(labourHistory, dayOf(today())),
];

interface WorkersProps {
  deployments: BoardSite['deployments'];
  statusOf: (id: number) => Mark;
  elsewhere: (id: number) => string | undefined;
  cycle: (id: number) => void;
}

/** Each row takes a tap as often as it comes. */
const Workers = ({ deployments, statusOf, elsewhere, cycle }: WorkersProps) => (
  <Card>
    {deployments.map((one, i) => {
      const { id, worker_id, worker_name, worker_type, shift } = one;
      const mark = MARKS[statusOf(worker_id)];
      const away = elsewhere(worker_id);
      const lines = [
        join(worker_type, shift, markAmong(one, deployments, worker_name)),
        away && `Marked at ${away}`,
      ];
      return (
        <View key={id}>
          <Row
            last={i === deployments.length - 1}
            item={{ title: worker_name, lines, pill: mark }}
          />
          <Pressable
            repeats
            role="button"
            aria-label={`${worker_name}, ${mark.text}`}
            onPress={() => cycle(worker_id)}
            style={StyleSheet.absoluteFill}
          />
        </View>
      );
    })}
  </Card>
);
