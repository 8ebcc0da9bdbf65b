/*
 * Marks who came to a site today and sends the whole list through the outbox. The person first
 * picks a site from the board, then taps workers through the marks. A shown mark comes from the
 * taps, else from a list still waiting on the phone, else from what was sent before, else it is
 * "present". The draft keeps the taps and the moment of the last change, and that moment becomes
 * part of the reference the list is sent under.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Card,
  join,
  keepAhead,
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
  Tip,
  today,
  useDraft,
  useLoad,
} from '../../../kit';
import { type BoardSite, labourBoard } from '../people/calls';
import { labourHistory, labourMark, type Mark } from './calls';
import { after, keepMarks, MARKS, type Marks, ownMarks, sentMarks, waitingMarks } from './marks';

/**
 * A span of a single day. The screen and its `needs` both build it here, so they ask for the same
 * thing.
 */
const dayOf = (date: string) => ({ period_start: date, period_end: date });

/** One site's list for today: who has no mark yet counts as present until a tap says otherwise. */
export function MarkAttendanceScreen({ goInstead }: ScreenProps) {
  // What was begun before midnight goes out for its day.
  const [date] = useState(today);
  const board = useLoad(labourBoard, undefined, { keep: true });
  const history = useLoad(labourHistory, dayOf(date), { keep: true });
  const none: Marks = {};
  const start = { site_id: 0, waiting: none, taps: none, changed: 0 };
  const { entry, bind, edit, form } = useDraft(start, {
    of: date,
    about: 'site_id',
    // Only a tap begins the list: one that was just looked at makes way for that of the next day.
    stays: ['waiting', 'changed'],
  });
  const { site_id, waiting, taps, changed } = entry;
  const site = board.data?.find(one => one.site_id === site_id);
  const { deployments = [] } = site ?? {};
  // Somebody deployed twice at the site gets one entry. The fixed order by id matters to
  // sentMarks, which hands the marks of namesakes out in turn.
  const workers = [...new Map(deployments.map(one => [one.worker_id, one])).values()].sort(
    (a, b) => a.worker_id - b.worker_id,
  );

  // The phone's own list comes first because it goes by id, where the history knows only names. It
  // gives way once the history is a new object.
  const sent =
    ownMarks({ site_id, date }, history.data) ??
    sentMarks(
      workers,
      history.data?.records?.filter(one => one.site_name === site?.site_name),
    );
  // What was sent is told by names alone, and in any order.
  const unsure = workers.find(one =>
    workers.some(
      other =>
        other.worker_name === one.worker_name && sent[other.worker_id] !== sent[one.worker_id],
    ),
  );
  // With "late" sent before, one tap gives "half_day" and the next wraps round to "present".
  const statusOf = (id: number) => taps[id] ?? waiting[id] ?? sent[id] ?? 'present';
  // The new moment changes `sync_ref`, so a changed list goes out under a new reference, and one
  // sent again untouched keeps the old.
  const cycle = (id: number) =>
    edit({ taps: { ...taps, [id]: after(statusOf(id)) }, changed: Date.now() });

  const save = useOutbox(labourMark, {
    form,
    title: list => `Attendance of ${list.date}, ${site?.site_name}`,
    // Kept before leaving and whether or not there is an answer, so that coming back shows these
    // marks instead of the older history.
    done: (answer, list) => {
      keepMarks(list, history.data);
      if (answer) said('Success', 'Attendance saved');
      goInstead('labour-attendance-today');
    },
  });
  // Every worker is listed, not just those tapped, so an untouched row is sent with the mark it
  // shows.
  const list = site && {
    site_id,
    date,
    shift: 'full' as const,
    entries: workers.map(({ worker_id }) => ({ worker_id, status: statusOf(worker_id) })),
    sync_ref: `${site_id}-${date}-${changed}`,
  };

  // Nothing can be submitted while the history is awaited: marks sent earlier would be unknown,
  // and "present" would be sent over them.
  return (
    <Page
      title="Mark Attendance"
      line={date}
      footer={
        site ? (
          <Button label="Submit Attendance" {...save.button(!history.waiting && list)} />
        ) : null
      }
    >
      {site ? (
        <>
          <Link label="← Change site" onPress={() => edit({ site_id: 0 })} />
          <SectionLabel>{site.site_name}</SectionLabel>
          <Note>Tap status to cycle: Present → Absent → Late → Half Day</Note>
          {unsure ? (
            <Tip
              tone="warn"
              title={`Two of them are called ${unsure.worker_name}`}
              body="Check whose mark is whose before you submit."
            />
          ) : null}
          <Workers deployments={deployments} statusOf={statusOf} cycle={cycle} />
          {/* Above the rows it would move them under the finger. */}
          <Loaded load={board} />
          <Loaded load={history} />
        </>
      ) : (
        <Loaded load={board}>
          {sites => (
            <Rows
              label="Select Site"
              rows={sites.map(one => ({
                key: one.site_id,
                title: one.site_name,
                lines: [`${one.deployments?.length ?? 0} deployed`],
                // The queue is read once, at this tap, and its marks are copied into the draft.
                // With no list waiting for the site they are empty, and the history decides.
                onPress: () => {
                  bind('site_id').onChange(one.site_id, one.site_name);
                  edit({ waiting: waitingMarks(one.site_id, date), changed: Date.now() });
                },
              }))}
            />
          )}
        </Loaded>
      )}
    </Page>
  );
}
// The second is a function so that the day is taken when it is called and not when the module
// loads.
MarkAttendanceScreen.needs = [labourBoard, () => keepAhead(labourHistory, dayOf(today()))];

interface WorkersProps {
  deployments: BoardSite['deployments'];
  statusOf: (id: number) => Mark;
  cycle: (id: number) => void;
}

/** Each row takes a tap as often as it comes. */
const Workers = ({ deployments, statusOf, cycle }: WorkersProps) => (
  <Card>
    {deployments.map(({ id, worker_id, worker_name, worker_type, shift }, i) => {
      // The rows follow the deployments, so a worker with two of them has two rows that share one
      // mark and change together.
      const mark = MARKS[statusOf(worker_id)];
      return (
        <View key={id}>
          <Row
            last={i === deployments.length - 1}
            item={{ title: worker_name, lines: [join(worker_type, shift)], pill: mark }}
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
