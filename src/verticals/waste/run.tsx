import { type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { getQueue, onQueueChange } from '../../core/offline/queue';
import { useOutbox } from '../../core/offline/useOutbox';
import {
  Choices,
  choicesOf,
  formatDay,
  join,
  keepAhead,
  Lines,
  Loaded,
  Note,
  Page,
  RecordList,
  SectionLabel,
  said,
  takeBack,
  today,
  useChosen,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Stop,
  wasteCollect,
  wasteCollectBack,
  wasteRoute,
  wasteToday,
  wasteZones,
} from './calls';
import { statusTone } from './looks';

/** The households whose mark waits on this phone, as one text. */
const readWaiting = () =>
  getQueue()
    .filter(({ path }) => path === wasteCollect.path)
    .map(({ params }) => (params as { household_id: number }).household_id)
    .join();

/** On the road nobody can fetch the next zone. */
const fetchRoutes = async () => {
  const { zones } = await keepAhead(wasteZones);
  return Promise.all(zones.map(({ id }) => keepAhead(wasteRoute, { zone_id: id, date: today() })));
};

/** A crew's way through one zone: every household is marked as the truck passes it. */
export function CollectionRun() {
  const zones = useLoad(wasteZones, undefined, { keep: true });
  const [zone_id, choose] = useChosen<number>();
  const chips = (
    <Loaded load={zones}>
      {({ zones = [] }) => (
        <Choices quiet label="Zone" options={choicesOf(zones)} value={zone_id} onChange={choose} />
      )}
    </Loaded>
  );
  return zone_id ? (
    <ZoneRun key={today()} zone_id={zone_id} chips={chips} />
  ) : (
    <Page title="Collection Run">
      {chips}
      <Note>Select a zone to start the collection run</Note>
    </Page>
  );
}
CollectionRun.needs = [fetchRoutes];

/** What is kept on this phone counts for one day. */
function ZoneRun({ zone_id, chips }: { zone_id: number; chips: ReactNode }) {
  const route = useLoad(wasteRoute, { zone_id, date: today() }, { keep: true });
  const { data } = route;
  const shown = useRef(data);
  useEffect(() => {
    shown.current = data;
  });
  /** Each counts until the route is read again: the office may have taken it back. */
  const [marked, setMarked] = useState<{ household_id: number; over: unknown }[]>([]);
  /** The newest mark, which can be taken back here. */
  const [last, setLast] = useState<{ household_id: number; id?: number }>();
  const waiting = useSyncExternalStore(onQueueChange, readWaiting).split(',');
  const nameOf = (id: number) => data?.households?.find(stop => stop.id === id)?.name;
  const save = useOutbox(wasteCollect, {
    title: ({ household_id }) => `Collected from ${nameOf(household_id) ?? household_id}`,
    refused: 'Not marked',
    done: (answer, { household_id }) => {
      if (answer) setMarked(all => [...all, { household_id, over: shown.current }]);
      setLast({ household_id, id: answer?.id });
    },
  });
  const back = useSave(wasteCollectBack, {
    // The route says then whether it still counts, also when the answer was lost.
    reload: () => {
      setMarked(all => all.filter(one => one.household_id !== last?.household_id));
      return route.reload();
    },
    done: () => setLast(undefined),
  });
  const isDone = ({ id, collected_today }: Stop) =>
    collected_today || marked.some(one => one.household_id === id && one.over === data);
  return (
    <RecordList
      title="Collection Run"
      line={formatDay(today())}
      above={chips}
      load={route}
      rows={answer => answer.households}
      head={({ households = [] }) => (
        <SectionLabel>
          {`${households.filter(isDone).length} / ${households.length} collected`}
        </SectionLabel>
      )}
      row={stop => {
        const { id, name, gate_ref, status, missed_since } = stop;
        const waits = waiting.includes(String(id));
        const done = isDone(stop);
        const undo = last?.household_id === id && last.id;
        const mark = {
          label: 'Mark',
          busyLabel: 'Marking...',
          ...save.button({ household_id: id, zone_id }, id),
        };
        return {
          key: id,
          title: name,
          lines: [gate_ref, !done && missed_since && `Missed on ${formatDay(missed_since)}`],
          pill: done ? { text: '✓ Collected', ink: 'good' } : undefined,
          under: waits ? 'Marked, waits to be sent' : status,
          underTone: waits ? 'warn' : statusTone(status),
          actions: [
            !done && !waits
              ? mark
              : undo && takeBack(back, { id: undo }, undo, 'mark', join(name, gate_ref)),
          ],
        };
      }}
    />
  );
}

/** What the crews have done today. */
export function TodaysCollections() {
  const collections = useLoad(wasteToday);
  const back = useSave(wasteCollectBack, {
    done: () => said('The mark was taken back'),
  });
  return (
    <RecordList
      title="Today's Collections"
      load={collections}
      rows={answer => answer.collections}
      empty="No collections recorded yet today"
      head={({ stats }) => (
        <Lines
          lines={[
            { label: `${stats?.total ?? 0} pickups today`, value: '', strong: true },
            ...Object.entries(stats?.by_zone ?? {}).map(([label, value]) => ({ label, value })),
          ]}
        />
      )}
      row={({ id, household, gate_ref, zone, collected_by }) => ({
        key: id,
        title: household,
        lines: [gate_ref, `${zone} - ${collected_by}`],
        actions: [takeBack(back, { id }, id, 'mark', join(household, zone, gate_ref))],
      })}
    />
  );
}
