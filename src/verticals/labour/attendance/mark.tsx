import { StyleSheet, View } from 'react-native';
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Card,
  join,
  Link,
  Loaded,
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
import { after, MARKS } from './marks';

/** One site's list for a day: who has no mark yet counts as present until a tap says otherwise. */
export function MarkAttendanceScreen({ goInstead }: ScreenProps) {
  const board = useLoad(labourBoard, undefined, { keep: true });
  const [date, steps] = useStep('day', today(), today());
  const day = useLoad(labourHistory, { period_start: date, period_end: date }, { keep: true });
  const start = { site_id: 0, taps: {} as Record<number, Mark>, changed: 0 };
  const { entry, edit, clear } = useDraft(start, date);
  const { site_id, taps, changed } = entry;
  const site = board.data?.find(one => one.site_id === site_id);

  const marked = day.data?.records?.filter(one => one.site_id === site_id);
  const statusOf = (id: number) =>
    taps[id] ?? marked?.find(({ worker_id }) => worker_id === id)?.status ?? 'present';
  const cycle = (id: number) =>
    edit({ taps: { ...taps, [id]: after(statusOf(id)) }, changed: Date.now() });

  const save = useOutbox(labourMark, {
    title: list => `Attendance of ${list.date}, ${site?.site_name}`,
    done: answer => {
      clear();
      said(
        answer ? 'Attendance saved' : 'The attendance waits on this phone until it can be sent',
        site?.site_name,
      );
      goInstead(date === today() ? 'labour-attendance-today' : 'labour-attendance-history');
    },
  });
  const workers = [...new Set(site?.deployments?.map(({ worker_id }) => worker_id))];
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
      action={steps}
      footer={site ? <Button label="Submit Attendance" {...save.button(list)} /> : null}
    >
      <Loaded load={board}>
        {sites =>
          site ? (
            <>
              <Link label="← Change site" onPress={() => edit(start)} />
              <SectionLabel>{site.site_name}</SectionLabel>
              <Note>Tap status to cycle: Present → Absent → Late → Half Day</Note>
              <Loaded load={day}>
                {() => (
                  <Card>
                    {site.deployments.map((one, i) => {
                      const { label, colour } = MARKS[statusOf(one.worker_id)];
                      return (
                        <View key={one.id}>
                          <Row
                            last={i === site.deployments.length - 1}
                            item={{
                              title: one.worker_name,
                              lines: [join(one.worker_type, one.shift)],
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
                onPress: () => edit({ ...start, site_id: one.site_id, changed: Date.now() }),
              }))}
            />
          )
        }
      </Loaded>
    </Page>
  );
}
