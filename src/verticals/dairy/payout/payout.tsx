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

/** A period to pay for. Its payout is there once somebody has approved it. */
interface Asked extends Span {
  payout?: Partial<Payout>;
  isReleased?: boolean;
}

/** Pays the farmers for a half month: choose it, unless it was named, look at it, release it. */
export function PayoutScreen({ me, date_from, date_to }: ScreenProps & Partial<Span>) {
  const [span, choice] = useSpan(['this_cycle', 'last_cycle', 'custom']);
  const first: Asked | undefined = date_from && date_to ? { date_from, date_to } : undefined;
  const { entry, bind, edit, clear, form } = useDraft(
    { asked: first, approved: undefined as Asked | undefined },
    { stays: ['asked'] },
  );
  const asked = entry.approved ?? entry.asked;
  const show = (next?: Asked) => {
    clear();
    edit({ asked: next });
  };
  if (asked)
    return (
      <Review
        asked={asked}
        form={form}
        isOwner={may('owner', me)}
        onApprove={(payout, name) => {
          bind('approved').onChange({ ...asked, payout }, name);
          // The yes empties the rest, wherever the owner looks by then: "Back" offers no milk that is paid for.
          edit({ asked: undefined });
        }}
        onShow={show}
      />
    );
  return (
    <Page
      title="Run payout"
      line="Select period and calculate farmer payouts."
      footer={<Button label="Calculate payout" disabled={!span} onPress={() => show(span)} />}
    >
      {choice}
      {span ? <Note>{`${span.date_from} to ${span.date_to}`}</Note> : null}
    </Page>
  );
}

interface ReviewProps {
  asked: Asked;
  form: string;
  isOwner: boolean;
  /** Keeps the payout as it goes out, for "Back": another calculation would offer the same milk again. */
  onApprove: (payout: Partial<Payout>, name: string) => void;
  /** Another period, or none. */
  onShow: (next?: Asked) => void;
}

function Review({ asked, form, isOwner, onApprove, onShow }: ReviewProps) {
  const { date_from, date_to, isReleased } = asked;
  const period = `${date_from} to ${date_to}`;
  const draft = useLoad(dairyPayoutCalculate, asked.payout ? null : { date_from, date_to }, {
    refused: 'Calculation failed',
  });
  const payout = asked.payout ?? draft.data;
  const save = useSave(dairyPayoutApprove, {
    form,
    refused: 'Could not approve',
    done: () => onShow({ ...asked, payout, isReleased: true }),
    failed: ({ message, refusal }) => {
      // It may be released already, or the milk was corrected: only another calculation tells.
      if (refusal) onShow({ date_from, date_to });
      return message;
    },
  });
  const close = () => onShow();
  useBackStep(!save.sending(), close);

  const { payout_id, lines, total_gross, total_deductions, total_net } = payout ?? {};
  const { farmer_count = lines?.length ?? 0 } = payout ?? {};
  // It is known by its period: each calculation gives the same milk another id.
  const approval = save.button(isOwner && payout_id && { payout_id }, period);
  return (
    <RecordList
      title="Run payout"
      line={join(payout && `${farmer_count} farmers`, period)}
      action={isReleased || save.sending() ? null : <Link label="Change period" onPress={close} />}
      load={asked.payout ? { data: payout, waiting: false, reload: async () => true } : draft}
      head={() => (
        <>
          <StatGrid
            stats={[
              { label: 'Gross', value: money(total_gross) },
              { label: 'Deductions', value: money(total_deductions) },
              { label: 'Net', value: money(total_net), tone: 'good' },
            ]}
          />
          {isReleased ? (
            <>
              <Tip title={`Payout released · ${money(total_net)} · ${farmer_count} farmers`} />
              <Button label="New payout" onPress={close} />
            </>
          ) : (
            <Button
              label={isOwner ? 'Approve & Release' : 'Owner approval required'}
              busyLabel="Approving and releasing..."
              {...approval}
              onPress={() => {
                if (payout && !asked.payout)
                  onApprove(payout, `Payout ${period} · ${money(total_net)}`);
                approval.onPress();
              }}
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
        pill: isReleased && { text: payment_status, ink: INKS[payment_status] ?? 'warn' },
      })}
    />
  );
}
