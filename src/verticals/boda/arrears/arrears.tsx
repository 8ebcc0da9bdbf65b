/*
 * Lists the riders who are behind and offers three ways on from a row: the rider's statement, a
 * call, or the escalation sheet. One load feeds the total, the rows and the sheet. The screen
 * keeps the id of the rider being escalated, not the record, and looks the rider up in the loaded
 * list on each render.
 */
import {
  callTo,
  join,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  useOpenHere,
  wholeMoney,
} from '../../../kit';
import { badPill, LATE, latePill, OWED, owedPill, worstPill } from '../looks';
import { RIDER_SEARCH } from '../riders/picker';
import { bodaArrears } from './calls';
import { EscalateSheet } from './escalate';

/**
 * Keyed by the last step taken, not the next one. A stage without an entry here still gets a pill
 * in the list, showing its raw name.
 */
export const STAGE = {
  reminder: owedPill('Reminder sent'),
  call: latePill('Owner to call'),
  guarantor: badPill('Guarantor notified'),
  repossession: worstPill('Repossession'),
};

/**
 * Both limits are exclusive: 5001 is bad, 5000 is LATE, 2001 is LATE and 2000 is OWED.
 */
const toneOf = (owed: number) => (owed > 5000 ? 'bad' : owed > 2000 ? LATE : OWED);

/** Who is behind, the worst first, and what to do about it. */
export function ArrearsScreen({ go }: ScreenProps) {
  const arrears = useLoad(bodaArrears);
  const [escalating, escalate] = useOpenHere();
  const { riders = [], total_arrears } = arrears.data ?? {};
  // Undefined when nothing is open or the id is no longer in the list; the sheet is then not
  // drawn.
  const rider = riders.find(({ id }) => id === escalating);
  return (
    <>
      <RecordList
        title="Arrears"
        line="Worst first. This is the list that matters."
        load={arrears}
        failed="Could not load arrears"
        rows={() => riders}
        empty={['No arrears', 'All riders are current. Nice.']}
        head={() =>
          riders.length ? (
            <StatGrid
              stats={[
                {
                  label: 'Arrears',
                  value: wholeMoney(total_arrears),
                  sub: `outstanding across ${plural(riders.length, 'rider')}`,
                  tone: LATE,
                },
              ]}
            />
          ) : null
        }
        search={RIDER_SEARCH}
        row={({ id, name, phone, escalation_stage: stage, total_owed, ...debt }) => ({
          key: id,
          title: name,
          lines: [join(debt.bike_plate || 'No plate', plural(debt.days_outstanding, 'day'))],
          pill: stage && (STAGE[stage] ?? owedPill(stage)),
          right: wholeMoney(total_owed),
          rightTone: toneOf(total_owed),
          under: debt.last_payment_date ? `Last: ${debt.last_payment_date}` : 'Never paid',
          underTone: debt.last_payment_date ? undefined : 'bad',
          onPress: () => go('boda-rider-statement', { riderId: id }),
          actions: [...callTo(phone), { label: 'Escalate', onPress: () => escalate(id) }],
        })}
      />
      {rider ? <EscalateSheet rider={rider} onClose={() => escalate(undefined)} /> : null}
    </>
  );
}
