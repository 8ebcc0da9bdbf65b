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
import { pill } from '../looks';
import { labourBoard } from '../people/calls';
import { labourHistory, labourMark, type Mark } from './calls';
import { after, MARKS, waitingMarks } from './marks';

const dayOf = (date: string) => ({ period_start: date, period_end: date });

/** One site's list for a day: who has no mark yet counts as present until a tap says otherwise. */
export function MarkAttendanceScreen({ goInstead, me }: ScreenProps) {
  const [date, steps] = useStep('day', today(), today());
  const board = useLoad(labourBoard, { date }, { keep: true });
  const day = useLoad(labourHistory, dayOf(date), { keep: true });
  const start = { site_id: 0, taps: {} as Record<number, Mark>, changed: 0 };
  const { entry, edit, clear } = useDraft(start, date);
  const { site_id, taps, changed } = entry;
  const site = board.data?.find(one => one.site_id === site_id);

  const there = site?.deployments ?? [];

  const marked = (id: number) => day.data?.records?.filter(one => one.worker_id === id) ?? [];
  /** Where else somebody worked that day: nobody is paid for it twice. */
  const elsewhere = (id: number) =>
    marked(id).find(one => one.site_id !== site_id && one.status !== 'absent')?.site_name;
  const statusOf = (id: number) =>
    taps[id] ??
    marked(id).find(one => one.site_id === site_id)?.status ??
    (elsewhere(id) ? 'absent' : 'present');
  const cycle = (id: number) =>
    edit({ taps: { ...taps, [id]: after(statusOf(id)) }, changed: Date.now() });
  const choose = (site_id: number) => {
    // Another phone may have sent a list since.
    day.reload();
    edit({ ...start, site_id, taps: waitingMarks(site_id, date), changed: Date.now() });
  };

  const save = useOutbox(labourMark, {
    title: list => `Attendance of ${list.date}, ${site?.site_name}`,
    done: answer => {
      clear();
      said(
        answer ? 'Attendance saved' : 'The attendance waits on this phone until it can be sent',
        site?.site_name,
      );
      if (date === today()) goInstead('labour-attendance-today');
    },
  });
  const workers = [...new Set(there.map(({ worker_id }) => worker_id))];
  const list = site &&
    day.data && {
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
              <Link label="← Change site" onPress={() => edit(start)} />
              <SectionLabel>{join(site.site_name, formatDay(date))}</SectionLabel>
              <Note>Tap status to cycle: Present → Absent → Late → Half Day</Note>
              <Loaded load={day}>
                {() => (
                  <Card>
                    {there.map((one, i) => {
                      const { label, colour } = MARKS[statusOf(one.worker_id)];
                      const away = elsewhere(one.worker_id);
                      return (
                        <View key={one.id}>
                          <Row
                            last={i === there.length - 1}
                            item={{
                              title: one.worker_name,
                              lines: [
                                join(one.worker_type, one.shift),
                                away && `Marked at ${away}`,
                              ],
                              pill: pill(label, colour),
                            }}
                          />
                          <Pressable
                            repeats
                            role="button"
                            aria-label={`${one.worker_name}, ${label}`}
                            onPress={() => cycle(one.worker_id)}
                            style={StyleSheet.absoluteFill}
                          />
                        </View>
                      );
                    })}
                  </Card>
                )}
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
