/*
 * Shows the shop's campaign wallet and lets the owner withdraw from it to M-Pesa. The balance, the
 * recent redemptions and the history come from three separate loads, so one that fails leaves the
 * others on screen. Amounts are typed and shown in shillings but held and sent in dollars, with
 * the conversion done at the edges. The delicate part is `Withdraw`, which has to cope with a
 * request whose answer never came back.
 */
import { useState } from 'react';
import {
  Button,
  ErrorLine,
  Field,
  isValid,
  join,
  Lines,
  Link,
  Loaded,
  Note,
  Page,
  type RowItem,
  Rows,
  readAmount,
  type ScreenProps,
  StatGrid,
  Tip,
  toNumber,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  communityRedemptions,
  communityTransactions,
  communityWallet,
  communityWithdraw,
  type Transaction,
  type Wallet,
} from './calls';
import {
  dollarsFromLocal,
  fmtLocalFromUSD,
  ksh,
  moment,
  shortDay,
  wholeLocalFromUSD,
} from './format';
import { WhenReady } from './whenReady';

/** The discounts that the shop gave, paid back by the network, and the way to get them out. */
export function WalletScreen({ go }: ScreenProps) {
  // The withdrawal form sits inside `Loaded` and gets the answer as a prop, so its balance and its
  // guard against repeats rest on the same figures that the grids show.
  const wallet = useLoad(communityWallet);
  return (
    <Page title="Campaign wallet">
      <Loaded load={wallet} failed="Could not load your wallet">
        {answer => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Available to withdraw',
                  value: fmtLocalFromUSD(answer.balance_usd),
                  tone: 'good',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Accrued', value: fmtLocalFromUSD(answer.total_accrued_usd) },
                { label: 'Withdrawn', value: fmtLocalFromUSD(answer.total_withdrawn_usd) },
              ]}
            />
            <Note>
              Pelivox funds every discount you give and refunds it here. It is yours — withdraw any
              amount, any time.
            </Note>
            <Withdraw wallet={answer} />
          </>
        )}
      </Loaded>
      <RecentRedemptions go={go} />
      <History />
    </Page>
  );
}

/** M-Pesa takes a flat fee, so it eats up small withdrawals. */
const FEE = 29;
/**
 * In KSh, and exclusive: 499 brings up the warning, 500 does not. At 290 the tip gives the fee as
 * 10% of the payout, at 100 as 29%.
 */
const SMALL = 500;

interface WithdrawProps {
  wallet: Partial<Wallet>;
}

/**
 * Tapping "Withdraw everything" merely fills the field with the balance in shillings; sending
 * still takes the button. The fields of the wallet may be missing, hence `toNumber` and the
 * fallback for the number.
 */
function Withdraw({ wallet }: WithdrawProps) {
  const balance = toNumber(wallet.balance_usd);
  // The directory can't recognise a repeat. An amount is forgotten as soon as money has left the wallet,
  // so a withdrawal whose answer got lost is not there to be sent again. Refunds don't count.
  const gone = Math.round((toNumber(wallet.total_accrued_usd) - balance) * 10_000);
  // `gone` is what has left the wallet, in ten-thousandths of a dollar. With 12.50 accrued and a
  // balance of 10.00 it is 25,000; a refund of 1.00 raises both figures and leaves it there.
  // Rounding to a whole number keeps floating-point noise from looking like a withdrawal and
  // clearing what the owner is typing.
  const { entry, bind, form, edit } = useDraft({ amount: '' }, gone);
  // Each outcome replaces the whole object, so a success also drops an older error and its
  // `lostAt`.
  const [last, setLast] = useState<{ sent?: string; wrong?: string; lostAt?: number }>({});
  // Expects dollars and writes shillings. The default wording applies when the phone is undefined,
  // which is why an empty number is turned into undefined in the request below.
  const sentText = (dollars: number, phone = 'your M-Pesa number') =>
    `${fmtLocalFromUSD(dollars)} is on its way to ${phone}.`;
  const save = useSave(communityWithdraw, {
    form,
    done: (_, { amount, phone }) => {
      setLast({ sent: sentText(amount, phone) });
    },
    // The success text is kept even on failure, since a lost answer may turn out to have been a
    // withdrawal that went through. `lostAt` then remembers how much had left the wallet at that
    // point; any other failure leaves it undefined and its message stands.
    failed: ({ message, lost }, { amount, phone }) =>
      setLast({
        sent: sentText(amount, phone),
        wrong: message,
        lostAt: lost ? gone : undefined,
      }),
  });
  // If `lostAt` was 25,000 and a later wallet gives 35,000, money has left since, so the error
  // gives way to the sent text. The check against undefined matters because 0 is a valid `lostAt`
  // for a wallet that nothing has left yet.
  const arrived = last.lostAt !== undefined && gone > last.lostAt;
  const amount = readAmount(entry.amount, 0);
  // Checks validity before comparing, as `readAmount` can also return something that is not a
  // number. It also keeps zero away from the division in the fee tip.
  const ready = isValid(amount) && amount > 0;
  const withdrawal = ready && {
    amount: dollarsFromLocal(amount),
    phone: wallet.mpesa_phone || undefined,
  };

  return (
    <>
      <Lines
        label="Withdraw to M-Pesa"
        lines={[{ label: 'Sending to', value: wallet.mpesa_phone || 'No number on file' }]}
      />
      <Field label="Amount (KSh)" kind="amount" hint="0" {...bind('amount')} />
      {ready && amount < SMALL ? (
        <Tip
          tone="warn"
          title="Small withdrawals cost more"
          body={`M-Pesa charges a flat KSh ${FEE} whatever the amount. On KSh ${amount} that is ${Math.round((FEE / amount) * 100)}% of the payout. Pelivox pays the fee, not you — but waiting until about KSh 1,000 makes the launch budget go further. You can withdraw now anyway.`}
        />
      ) : null}
      {last.wrong && !arrived ? (
        <ErrorLine>{last.wrong}</ErrorLine>
      ) : entry.amount ? null : (
        <Tip title={last.sent} />
      )}
      <Button
        label={ready ? `Withdraw KSh ${amount}` : 'Withdraw'}
        busyLabel="Sending…"
        {...save.button(withdrawal)}
      />
      <Link
        label="Withdraw everything"
        onPress={() => edit({ amount: String(wholeLocalFromUSD(balance)) })}
      />
      <Note>The M-Pesa fee is paid by Pelivox. You receive the full amount.</Note>
    </>
  );
}

/**
 * Lists the first three redemptions in the order the answer gives them. An empty list swaps the
 * "See all" link for a way to the counter QR code, which is how redemptions come about.
 */
function RecentRedemptions({ go }: Pick<ScreenProps, 'go'>) {
  const redemptions = useLoad(communityRedemptions);
  return (
    <Loaded load={redemptions} failed="Could not load the redemptions">
      {({ redemptions: list = [] }) => (
        <>
          <Rows
            label="Recent redemptions"
            rows={list.slice(0, 3).map(one => ({
              key: one.id,
              title: one.item_name,
              lines: [join(one.member_name, shortDay(one.date))],
              right: `+ ${ksh(one.shillings_saved)}`,
              rightTone: 'good',
            }))}
            empty="No redemptions yet. Members redeem by scanning the QR code on your counter."
          />
          {list.length ? (
            <Link label="See all" onPress={() => go('community-redemptions')} />
          ) : (
            <Button secondary label="Get your counter QR" onPress={() => go('community-qr')} />
          )}
        </>
      )}
    </Loaded>
  );
}

/**
 * Uses `WhenReady` in place of `Loaded`, so a history that the directory does not offer yet shows
 * a notice and not an error. The label is passed twice because the notice replaces the rows
 * together with their heading.
 */
function History() {
  const transactions = useLoad(communityTransactions);
  return (
    <WhenReady load={transactions} label="Wallet history">
      {({ transactions: list = [] }) => (
        <Rows label="Wallet history" rows={list.map(historyRow)} empty="Nothing yet" />
      )}
    </WhenReady>
  );
}

/**
 * A type without an entry here is titled "Adjustment" in the history, so a new kind of transaction
 * still gets a row.
 */
const KINDS: Record<string, string> = {
  accrual: 'Discount refunded',
  withdrawal: 'Withdrawn to M-Pesa',
};

function historyRow({ id, type, amount_usd, date, state, fee_absorbed_usd }: Transaction): RowItem {
  // The sign of the amount decides the mark and the colour, not the type. An amount of −2.5 shows
  // a minus before the formatted 2.5, since `Math.abs` drops the sign that would otherwise appear
  // twice; zero counts as a gain. In the pill, any state other than paid or pending reads as
  // failed.
  const gain = amount_usd >= 0;
  return {
    key: id,
    title: KINDS[type] ?? 'Adjustment',
    lines: [
      join(
        moment(date),
        fee_absorbed_usd && `fee ${fmtLocalFromUSD(fee_absorbed_usd)} paid by Pelivox`,
      ),
    ],
    right: `${gain ? '+' : '−'} ${fmtLocalFromUSD(Math.abs(amount_usd))}`,
    rightTone: gain ? 'good' : undefined,
    pill: [
      state !== 'paid' &&
        (state === 'pending' ? { text: 'Pending', ink: 'warn' } : { text: 'Failed', ink: 'bad' }),
    ],
  };
}
