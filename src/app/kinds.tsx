import { type RefObject, useEffect, useMemo, useState } from 'react';
import { session } from '../api/client';
import { modulesOf } from '../api/signIn';
import { useAutoSync } from '../core/offline/useSync';
import { Button, Plain, useBackStep } from '../kit';
import { newVisit } from '../kit/drafts/visits';
import type { Stay } from '../kit/frame/navigation';
import { fetchNeeds, PAUSE_MS } from '../kit/frame/needs';
import { appCode, KindFrame } from './kindFrame';
import { keepKind, lastKind } from './lastKind';
import { kindsOf, type Vertical } from './registry';
import { type Worker, workerIn } from './worker';

interface KindsProps {
  me?: Worker;
  onSignOut: () => void;
  onSwitch?: () => void;
}

/** Said to somebody who is on the staff list, but was given no app yet. */
export const NoAccess = ({ me, onRetry, onSignOut }: KindsProps & { onRetry: () => void }) => (
  <Plain
    title="Nothing is open to you yet"
    text={`Ask the owner of ${me?.business?.name || 'the business'} to give you an app: under Staff, at your name.`}
  >
    <Button label="Look again" onPress={onRetry} />
    <Button label="Log out" secondary onPress={onSignOut} />
  </Plain>
);

interface KindVisit {
  vertical: Vertical;
  /** Where they are in it, as its frame writes it down. */
  kept: RefObject<Stay | undefined>;
}

/** The kinds of business that a person works in, one at a time. It opens with the one they were in last. */
export function Kinds({ me, onSignOut, onSwitch }: KindsProps) {
  useAutoSync();
  const kinds = kindsOf(modulesOf(me), session.guestApp);
  const [visits, setVisits] = useState<readonly KindVisit[]>([]);
  const last = visits.at(-1);
  useBackStep(visits.length > 1, () => setVisits(visits.slice(0, -1)));

  const open = (module?: string) => {
    const next = kinds.find(kind => kind.module === module) ?? kinds[0];
    if (!next || next === last?.vertical) return;
    // Whoever comes back finds the screen that they left, but not the record on it.
    const left = visits.findLast(visit => visit.vertical === next)?.kept.current?.place;
    const isFree = left && !Object.keys(left.params).length;
    const kept = {
      current: isFree ? { place: { ...left, visit: newVisit() }, history: [] } : undefined,
    };
    setVisits([...visits, { vertical: next, kept }]);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the person comes in
  useEffect(() => {
    lastKind(me).then(open);
  }, []);
  useEffect(() => {
    if (last) keepKind(last.vertical.module, me);
  }, [me, last]);

  const module = last?.vertical.module ?? '';
  const here = useMemo(() => workerIn(module, me), [module, me]);
  if (!last) return null;
  const { vertical, kept } = last;
  const choice = {
    label: 'Your apps',
    value: vertical.module,
    options: kinds.map(({ module, title }) => ({ value: module, label: title })),
    onChange: open,
  };
  const isOne = kinds.length === 1;
  return (
    <>
      <KindFrame
        key={`${visits.length} ${vertical.module}`}
        vertical={vertical}
        kinds={isOne ? undefined : choice}
        kept={kept}
        me={here}
        onSignOut={onSignOut}
        onSwitch={onSwitch}
      />
      {isOne ? null : <FetchAll kinds={kinds} me={me} />}
    </>
  );
}

/**
 * Fetches one kind after the other, so that each opens at once and records, also without a network. What got
 * lost on the way, or was forgotten when somebody else typed their PIN, comes in the next round.
 */
function FetchAll({ kinds, me }: { kinds: readonly Vertical[]; me?: Worker }) {
  const [turn, setTurn] = useState(0);
  const vertical = kinds[turn % kinds.length];
  useEffect(() => {
    if (!vertical) return;
    const fetchKind = async () => {
      const { app, more } = await appCode({ vertical });
      await fetchNeeds({ ...app.screens, ...more }, workerIn(vertical.module, me));
    };
    const timer = setTimeout(async () => {
      await fetchKind().catch(() => {});
      setTurn(turn + 1);
    }, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [vertical, turn, me]);
  return null;
}
