/*
 * Follows riders who buy their bikes by instalments, in two screens. The first ranks the running
 * purchases, with those behind schedule on top; the second lists the agreements and opens a form
 * for a new one. Both use the same test for being behind. The form offers riders who have a bike,
 * reads the three amounts, and works out the number of instalments, which also decides whether the
 * terms can be saved.
 */
import {
  Field,
  FormButtons,
  type FormProps,
  formatNumber,
  isValid,
  Lines,
  money,
  plural,
  RecordList,
  readAmount,
  said,
  sum,
  Tip,
  useDraft,
  useLoad,
  useSave,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { badPill, goodPill, infoPill, latePill, quietPill } from '../looks';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { bodaAgreements, bodaPurchases, bodaSaveAgreement } from './calls';

/**
 * Zero days is on time. It takes any object with this field, so purchases and agreements share the
 * test.
 */
const isBehind = ({ days_behind }: { days_behind: number }) => days_behind > 0;

/** How far each rider has come towards owning his bike. */
export function HPProgressScreen() {
  const purchases = useLoad(bodaPurchases);
  // Riders behind come first, the longest delay on top; the others follow by how much they own.
  // Delays of 2 and 9 days with on-time riders at 40% and 75% give the order 9 days, 2 days, 75%,
  // 40%. The list is copied because sort would reorder the loaded data in place. The row key joins
  // plate and rider name, as a purchase carries no id.
  return (
    <RecordList
      title="Ownership progress"
      line={list => `${plural(list.length, 'rider')} on hire-purchase`}
      load={purchases}
      failed="Could not load HP data"
      empty={[
        'No hire-purchase agreements',
        'Set up HP terms for riders who are buying their bikes.',
      ]}
      head={list => {
        // Nobody behind means no warning, rather than one that counts 0.
        const behind = list.filter(isBehind);
        return behind.length ? (
          <Tip
            tone="warn"
            title={`${plural(behind.length, 'rider')} behind schedule`}
            body={`${wholeMoney(sum(behind, one => one.remaining))} total shortfall`}
          />
        ) : null;
      }}
      rows={list =>
        [...list].sort(
          (a, b) =>
            Number(isBehind(b)) - Number(isBehind(a)) ||
            (isBehind(a) ? b.days_behind - a.days_behind : b.ownership_pct - a.ownership_pct),
        )
      }
      row={deal => ({
        key: `${deal.bike_plate} ${deal.rider_name}`,
        over: deal.bike_plate,
        title: deal.rider_name,
        lines: [
          `${Math.round(deal.ownership_pct)}% owned`,
          `Total ${wholeMoney(deal.total_price)}`,
          `Paid ${wholeMoney(deal.paid_amount)}`,
          `Remaining ${wholeMoney(deal.remaining)}`,
          `Daily ${wholeMoney(deal.daily_instalment)}`,
          `Completion ${deal.projected_completion || 'TBD'}`,
        ],
        share: deal.ownership_pct,
        pill: isBehind(deal) ? latePill(`${deal.days_behind} days behind schedule`) : undefined,
      })}
    />
  );
}

/**
 * The type refers to a constant declared further down. That works because typeof in a type is
 * never evaluated when the program runs.
 */
const STATUS: Record<string, typeof DRAFT> = {
  active: goodPill('Active'),
  completed: infoPill('Completed'),
  defaulted: badPill('Defaulted'),
};
/**
 * Kept out of the table because it is the fallback: a missing status, or one the table does not
 * know, shows as a draft.
 */
const DRAFT = quietPill('Draft');

/** What was agreed with riders who buy their bikes, and new agreements. */
export function HPTermsScreen() {
  const agreements = useLoad(bodaAgreements);
  // An empty list until the answer arrives, so the rows can be built without a check.
  const { agreements: list = [] } = agreements.data ?? {};
  return (
    <RecordList
      title="Hire-purchase terms"
      add={{
        label: '+ New agreement',
        form: close => <TermsForm onClose={close} />,
      }}
      load={agreements}
      failed="Could not load agreements"
      rows={() => list}
      empty={['No agreements yet', 'Set one up for a rider who is buying his bike.']}
      row={deal => ({
        key: deal.id,
        title: deal.rider_name,
        lines: [
          deal.bike_plate,
          `${wholeMoney(deal.total_paid)}/${wholeAmount(deal.total_price)} (${Math.round(deal.ownership_pct)}%)`,
        ],
        pill: [
          STATUS[deal.status ?? ''] ?? DRAFT,
          isBehind(deal) && latePill(`${deal.days_behind} days behind`),
        ],
        under: `${wholeMoney(deal.daily_instalment)}/day`,
      })}
    />
  );
}

/**
 * A filled-in agreement is checked on every render, and its figures are shown before saving. The
 * summary appears under the same condition that lets the button save, so what is shown is what
 * will be sent.
 */
function TermsForm({ onClose }: FormProps) {
  const riders = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      rider: undefined as number | undefined,
      price: '',
      deposit: '',
      daily: '',
    },
    { about: 'rider' },
  );
  // Looked up by id in the loaded list, since the plate that goes into the agreement is taken from
  // this record and not typed.
  const rider = riders.data?.riders?.find(({ id }) => id === entry.rider);
  const save = useSave(bodaSaveAgreement, {
    form,
    done: () => {
      said(`${rider?.name} is buying ${rider?.bike_plate}`);
      onClose();
    },
  });
  const total_price = readAmount(entry.price);
  // An empty deposit counts as 0. Price and instalment have no such fallback, so they have to be
  // filled in.
  const deposit = readAmount(entry.deposit, 0);
  const daily_instalment = readAmount(entry.daily);
  const isReadable = isValid(total_price) && isValid(deposit) && isValid(daily_instalment);
  // Rounded up, as a remainder takes one more day: a price of 100,000 less a deposit of 10,000 at
  // 400 a day is 225 days, and at 350 a day it is 257.14, so 258. The check for a positive
  // instalment comes first and avoids dividing by 0.
  const days =
    isReadable && daily_instalment > 0 ? Math.ceil((total_price - deposit) / daily_instalment) : 0;
  // Requiring more than 0 days also turns down a deposit that equals or exceeds the price, because
  // the difference is then 0 or negative. The form explains that case with its own warning.
  const terms = rider?.bike_plate &&
    isReadable &&
    days > 0 && {
      rider_id: rider.id,
      bike_plate: rider.bike_plate,
      total_price,
      deposit,
      daily_instalment,
    };
  return (
    <>
      <RiderPicker
        load={riders}
        offers={({ bike_plate }) => bike_plate}
        empty="No rider has a bike"
        {...bind('rider')}
      />
      <Field label="Total price (KSh)" kind="amount" {...bind('price')} />
      <Field label="Deposit (KSh)" kind="amount" hint="0" {...bind('deposit')} />
      <Field label="Daily instalment (KSh)" kind="amount" {...bind('daily')} />
      {isReadable && deposit >= total_price ? (
        <Tip tone="warn" title="The deposit covers the whole price." />
      ) : null}
      {terms ? (
        <Lines
          lines={[
            { label: 'To pay in instalments', value: money(total_price - deposit) },
            { label: 'Working days', value: formatNumber(days), tone: 'good' },
          ]}
        />
      ) : null}
      <FormButtons label="Save agreement" onCancel={onClose} {...save.button(terms, rider?.id)} />
    </>
  );
}
