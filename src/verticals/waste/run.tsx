/*
 * Follows the day's pickups: one screen marks them, one lists who was left out, one lists what was
 * done. A mark goes through the outbox, so a stop in the run is either open, waiting on the phone,
 * or taken by the server. The run puts that together from the route, the marks answered since, and
 * the queue; the other two screens go by the server's answer alone.
 */
import { useState, useSyncExternalStore } from 'react';
import { getQueue, onQueueChange } from '../../core/offline/queue';
import { useOutbox } from '../../core/offline/useOutbox';
import {
  Choices,
  choicesOf,
  Lines,
  Loaded,
  Note,
  Page,
  RecordList,
  SectionLabel,
  useChosen,
  useLoad,
} from '../../kit';
import { type Stop, wasteCollect, wasteRoute, wasteToday, wasteZones } from './calls';
import { statusTone } from './looks';

/** The households whose mark waits on this phone, as one text. */
const readWaiting = () =>
  getQueue()
    .filter(({ path }) => path === wasteCollect.path)
    .map(({ params }) => (params as { household_id: number }).household_id)
    .join();

/** A crew's way through one zone: every household is marked as the truck passes it. */
export function CollectionRunScreen() {
  const zones = useLoad(wasteZones, undefined, { keep: true });
  const [zone_id, choose] = useChosen<number>();
  // null takes the place of the params until a zone is chosen. The hook has to stay above the
  // early return, since React needs the same hooks in the same order on each render.
  const route = useLoad(wasteRoute, zone_id ? { zone_id } : null, { keep: 'today' });
  /** What the server has taken since the route was read. */
  const [marked, setMarked] = useState<number[]>([]);
  // React compares snapshots by identity, so `readWaiting` gives a text; a fresh array each time
  // would look like a change without end. "7,12" becomes ['7', '12'], which is why ids are looked
  // up as strings. An empty queue gives one empty text, which matches no id.
  const waiting = useSyncExternalStore(onQueueChange, readWaiting).split(',');
  // The route may not hold the household, and then the outbox title shows the id.
  const nameOf = (id: number) => route.data?.households?.find(stop => stop.id === id)?.name;
  const save = useOutbox(wasteCollect, {
    title: ({ household_id }) => `Collected from ${nameOf(household_id) ?? household_id}`,
    refused: 'Not marked',
    // Without an answer the id is not added: the stop is not yet collected, and the queue shows it
    // as waiting. Adding to `all` instead of `marked` keeps earlier marks when several answers
    // come close together.
    done: (answer, { household_id }) => {
      if (answer) setMarked(all => [...all, household_id]);
    },
  });
  // An id that is in both the route and `marked` still counts once, because the head filters the
  // households themselves: 1 of 4 collected and one more marked gives "2 / 4".
  const isDone = ({ id, collected_today }: Stop) => collected_today || marked.includes(id);
  const chips = (
    <Loaded load={zones}>
      {({ zones = [] }) => (
        <Choices quiet label="Zone" options={choicesOf(zones)} value={zone_id} onChange={choose} />
      )}
    </Loaded>
  );
  if (!zone_id)
    return (
      <Page title="Collection Run">
        {chips}
        <Note>Select a zone to start the collection run</Note>
      </Page>
    );
  return (
    <RecordList
      title="Collection Run"
      above={chips}
      load={route}
      rows={answer => answer.households}
      head={({ households = [] }) => (
        <SectionLabel>
          {`${households.filter(isDone).length} / ${households.length} collected`}
        </SectionLabel>
      )}
      row={stop => {
        const { id, name, gate_ref, status } = stop;
        // A waiting stop loses its button, so it cannot be marked a second time, but it is neither
        // ticked nor counted until the server has taken it.
        const waits = waiting.includes(String(id));
        const done = isDone(stop);
        return {
          key: id,
          title: name,
          lines: [gate_ref],
          tint: done ? 'good' : undefined,
          right: done ? '✓' : undefined,
          rightTone: 'good',
          under: waits ? 'Marked, waits to be sent' : status,
          underTone: waits ? 'warn' : statusTone(status),
          actions: [
            !done &&
              !waits && {
                label: 'Mark',
                busyLabel: 'Marking...',
                ...save.button({ household_id: id, zone_id }, id),
              },
          ],
        };
      }}
    />
  );
}
CollectionRunScreen.needs = [wasteZones];

/** Who was left out today. The days of each zone say where the truck was due. */
export function MissedPickupsScreen() {
  // Unlike the run, this screen does not look at the queue, so a household whose mark still waits
  // is listed as missed.
  const zones = useLoad(wasteZones);
  const [zone_id, choose] = useChosen<number>();
  // The days shown on the chips are not compared with today: on a day without a pickup, the zone's
  // uncollected households are listed all the same.
  const route = useLoad(wasteRoute, zone_id ? { zone_id } : null);
  const chips = (
    <Loaded load={zones}>
      {({ zones = [] }) => (
        <Choices
          quiet
          label="Zone"
          options={choicesOf(zones, ({ collection_days }) => collection_days)}
          value={zone_id}
          onChange={choose}
        />
      )}
    </Loaded>
  );
  // Shared by both returns, so the heading stays put when a zone is chosen.
  const words = { title: 'Missed Pickups', line: 'Households not collected today' };
  if (!zone_id)
    return (
      <Page {...words}>
        {chips}
        <Note>Select a zone to see who was missed</Note>
      </Page>
    );
  return (
    <RecordList
      {...words}
      above={chips}
      load={route}
      rows={answer => answer.households?.filter(stop => !stop.collected_today)}
      empty="No missed pickups in this zone"
      row={({ id, name, gate_ref }) => ({ key: id, title: name, lines: [gate_ref] })}
    />
  );
}

/** What the crews have done today. */
export const TodaysCollectionsScreen = () => (
  <RecordList
    title="Today's Collections"
    load={useLoad(wasteToday)}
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
    row={({ id, household, zone, collected_by }) => ({
      key: id,
      title: household,
      lines: [`${zone} - ${collected_by}`],
    })}
  />
);
