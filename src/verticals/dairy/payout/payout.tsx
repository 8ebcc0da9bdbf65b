import {
  Button,
  join,
  Link,
  may,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  Tip,
  tw,
  useBackStep,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { netMoney } from '../looks';
import type { Span } from '../periods';
import { dairyPayoutApprove, dairyPayoutCalculate, type Payout } from './calls';
import { useSpan } from './period';

const INKS: Record<string, string> = {
  sent: tw.blue700,
  confirmed: 'good',
  failed: 'bad',
};

/** Pays the farmers for a half month: choose it, unless it was named, look at it, release it. */
export function PayoutScreen({ me, date_from, date_to }: ScreenProps & Partial<Span>) {
  const [span, choice] = useSpan(['this_cycle', 'last_cycle', 'custom']);
  const first = date_from && date_to ? { date_from, date_to } : undefined;
  const { entry, edit } = useDraft(
    { asked: first, released: undefined as Partial<Payout> | undefined },
    { stays: ['asked', 'released'] },
  );
  const { asked, released } = entry;
  if (asked)
    return (
      <Review
        span={asked}
        released={released}
        isOwner={may('owner', me)}
        onRelease={payout => edit({ released: payout })}
        onClose={() => edit({ asked: undefined, released: undefined })}
      />
    );
  return (
    <Page
      title="Run payout"
      line="Select period and calculate farmer payouts."
      footer={
        <Button label="Calculate payout" disabled={!span} onPress={() => edit({ asked: span })} />
      }
    >
      {choice}
      {span ? <Note>{`${span.date_from} to ${span.date_to}`}</Note> : null}
    </Page>
  );
}

interface ReviewProps {
  span: Span;
  /** The payout that was released here. It stays so after "Back": another calculation would offer it again. */
  released?: Partial<Payout>;
  isOwner: boolean;
  onRelease: (payout?: Partial<Payout>) => void;
  onClose: () => void;
}

function Review({ span, released, isOwner, onRelease, onClose }: ReviewProps) {
  const draft = useLoad(dairyPayoutCalculate, released ? null : span, {
    refused: 'Calculation failed',
  });
  const payout = released ?? draft.data;
  const save = useSave(dairyPayoutApprove, {
    refused: 'Could not approve',
    // The same payout goes out again: another calculation would be another payout.
    reload: async () => true,
    done: () => onRelease(draft.data),
  });
  useBackStep(!save.sending(), onClose);

  const { payout_id, lines, total_gross, total_deductions, total_net } = payout ?? {};
  const { farmer_count = lines?.length ?? 0 } = payout ?? {};
  return (
    <RecordList
      title="Run payout"
      line={join(payout && `${farmer_count} farmers`, `${span.date_from} to ${span.date_to}`)}
      action={released || save.sending() ? null : <Link label="Change period" onPress={onClose} />}
      load={released ? { data: released, waiting: false, reload: async () => true } : draft}
      head={() => (
        <>
          <StatGrid
            stats={[
              { label: 'Gross', value: money(total_gross) },
              { label: 'Deductions', value: money(total_deductions) },
              { label: 'Net', value: money(total_net), tone: 'good' },
            ]}
          />
          {released ? (
            <>
              <Tip title={`Payout released · ${money(total_net)} · ${farmer_count} farmers`} />
              <Button label="New payout" onPress={onClose} />
            </>
          ) : (
            <Button
              label={isOwner ? 'Approve & Release' : 'Owner approval required'}
              busyLabel="Approving and releasing..."
              {...save.button(isOwner && payout_id && { payout_id }, payout_id)}
            />
          )}
        </>
      )}
      rows={() => lines}
      search={{ hint: 'Search a farmer', texts: one => [one.farmer] }}
      section={() => 'Payout schedule'}
      empty={farmer_count ? undefined : 'No milk to pay for in this period'}
      row={({ id, farmer, litres, gross, deductions, net, payment_status = '' }) => ({
        key: id,
        title: farmer,
        lines: [join(`${litres}L`, `Gross ${money(gross)}`, `Ded ${money(deductions)}`)],
        right: netMoney(net),
        rightTone: net < 0 ? 'bad' : undefined,
        pill: released && { text: payment_status, ink: INKS[payment_status] ?? 'warn' },
      })}
    />
  );
}
