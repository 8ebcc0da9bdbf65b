import { useState } from 'react';
import { makeCall } from '../../api/call';
import { Button, said, useSave } from '../../kit';
import { type MarkEntry, type Marks, type Rider, transportMark } from './calls';

/**
 * Two people mark a route: the driver the morning, the office the afternoon. Each save holds all marks of all
 * its children. So what was pressed is put over what is stored by then, and clears nobody else's marks.
 */

/** The marks of a child that somebody pressed. */
interface Pressed extends Partial<Marks> {
  /** What was stored in their place then. */
  seen?: Partial<Marks>;
}

interface PressedEntry extends MarkEntry {
  children: (Pressed & { child_id: number })[];
}

/** Who is on a route, with what is stored of them now. */
type ReadRiders = (routeId: number, signal?: AbortSignal) => Promise<readonly Rider[]>;

/** Sends what was pressed. A mark that somebody else saved since the screen was read stands. */
function markOver(read: ReadRiders) {
  /** What went out last. Where its answer was lost, the screen does not know that it is stored. */
  let sent: MarkEntry['children'] = [];
  return makeCall(transportMark, async (entry: PressedEntry, signal) => {
    const riders = await read(entry.route_id, signal);
    const has = (mark: keyof Marks) => entry.children.some(child => child[mark] !== undefined);
    // Who marks the afternoon alone says nothing about a morning that nobody has marked.
    const unmarked = has('pm_alighted') && !has('am_boarded') ? undefined : false;
    sent = entry.children.flatMap(({ seen, ...pressed }) => {
      const stored = riders.find(({ id }) => id === pressed.child_id);
      // Who has left the route meanwhile is not on this bus.
      if (!stored) return [];
      const own = sent.find(one => one.child_id === pressed.child_id);
      const newest = (mark: keyof Marks) =>
        ([seen?.[mark], own?.[mark]].includes(stored[mark]) ? pressed[mark] : undefined) ??
        stored[mark];
      return {
        ...pressed,
        am_boarded: newest('am_boarded') ?? unmarked,
        pm_alighted: newest('pm_alighted') ?? false,
      };
    });
    return transportMark({ ...entry, children: sent }, signal);
  });
}

/**
 * What was pressed, on top of what is stored, and the button that saves it. It is gone with the screen: what
 * was pressed in the morning must not go out in the afternoon.
 */
export function useMarks(read: ReadRiders) {
  const [presses, setPresses] = useState<Record<string, Pressed>>({});
  const [call] = useState(() => markOver(read));
  const save = useSave(call, {
    done: ({ boarded, total }) => {
      // What was pressed meanwhile is still to be saved.
      setPresses(now =>
        Object.fromEntries(Object.entries(now).filter(([id, press]) => press !== presses[id])),
      );
      said(`Saved: ${boarded}/${total} boarded`);
    },
  });
  return {
    bind: (child: Rider, mark: keyof Marks) => {
      const press = presses[child.id];
      return {
        value: Boolean(press?.[mark] ?? child[mark]),
        onChange: (on: boolean) => {
          const seen = { ...press?.seen, [mark]: child[mark] };
          setPresses({ ...presses, [child.id]: { ...press, [mark]: on, seen } });
        },
      };
    },
    button: (route_id: number, riders?: readonly Rider[]) => {
      const children = riders
        ?.map(({ id }) => ({ child_id: id, ...presses[id] }))
        .sort((a, b) => a.child_id - b.child_id);
      return (
        <Button
          label="Save Attendance"
          {...save.button(children && { route_id, children }, route_id)}
        />
      );
    },
  };
}
