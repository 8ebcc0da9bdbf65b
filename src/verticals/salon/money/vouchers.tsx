/*
 * Sells gift vouchers and redeems them, above a list of the active ones. The chips choose which of
 * the two forms is seen, while both stay mounted with their own state. Each form keeps the result
 * of its last success and shows it beneath its fields until typing starts again. What a voucher
 * covers and what the customer still pays come from the answer and are not worked out here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  choicesOf,
  EntryForm,
  FormCard,
  formatAmount,
  join,
  Lines,
  LoadFailure,
  RecordList,
  SectionLabel,
  Tip,
  useChoice,
  useLoad,
} from '../../../kit';
import { salonServices } from '../desk/calls';
import { type Redemption, salonVoucherRedeem, salonVoucherSell, salonVouchers } from './calls';

/** Sells gift vouchers, and takes them as payment. */
export function VoucherScreen() {
  const vouchers = useLoad(salonVouchers);
  const [side, sides] = useChoice('sell', { sell: 'Sell', redeem: 'Redeem' }, 'What to do');
  return (
    <RecordList
      title="Vouchers"
      line="Sell and redeem gift vouchers"
      above={
        <>
          {sides}
          {/* Both stand there: a look at the other side loses nothing. */}
          <View style={side !== 'sell' && styles.hidden}>
            <FormCard>
              <Sell />
            </FormCard>
          </View>
          <View style={side !== 'redeem' && styles.hidden}>
            <FormCard>
              <Redeem />
            </FormCard>
          </View>
        </>
      }
      load={vouchers}
      head={list => <SectionLabel>{`Active vouchers (${list.length})`}</SectionLabel>}
      empty="No active vouchers"
      row={({ id, code, purchaser, type, remaining, status }) => ({
        key: id,
        title: code,
        lines: [join(purchaser, type)],
        right: formatAmount(remaining),
        under: status,
      })}
    />
  );
}

/**
 * The keys are the very options of the value_type field, so the chosen kind picks its own message.
 * Renaming an option means renaming its key here.
 */
const WORTH = { Amount: 'Enter an amount', Service: 'Select a service' };

function Sell() {
  // This load only fills the service choices. Its failure is shown above the form and does not
  // replace it, so a voucher for an amount can still be filled in.
  const services = useLoad(salonServices);
  // What the last one gave stays in view until the next is typed.
  const [code, setCode] = useState<string>();
  // The kind of voucher decides whether the amount or the service field is shown. The entry is
  // refused only if neither has a value; ?? passes over just null and undefined, so an amount of 0
  // would count as given. A voucher for 1000 goes out with service_id null, and one for service 7
  // with amount 0.
  return (
    <>
      <LoadFailure load={services} />
      <EntryForm
        fields={{
          value_type: { label: 'Sell voucher', options: ['Amount', 'Service'], start: 'Amount' },
          amount: { label: 'Amount', kind: 'amount', when: { value_type: 'Amount' } },
          service_id: {
            label: 'Service',
            options: choicesOf(services.data),
            when: { value_type: 'Service' },
          },
          purchaser_name: {
            label: 'Purchaser name',
            kind: 'name',
            need: 'Purchaser name is required',
          },
        }}
        call={salonVoucherSell}
        entry={({ amount, service_id, ...sale }) =>
          (amount ?? service_id) === undefined
            ? WORTH[sale.value_type]
            : { ...sale, amount: amount ?? 0, service_id: service_id ?? null }
        }
        lacks="Required"
        refused="Could not sell the voucher"
        button="Generate Voucher"
        busyLabel="Generating..."
        // The next one may be typed by now.
        done={({ code }, { purchaser_name }) => {
          // The code is kept outside the form's fields, so it outlives them. It is shown while the
          // purchaser name is blank and gives way once a name is typed.
          setCode(code);
          return ['Voucher sold', join(purchaser_name, code)];
        }}
      >
        {typed => (typed.purchaser_name ? null : <Tip title={code} body="Voucher code" />)}
      </EntryForm>
    </>
  );
}

/**
 * Both fields carry the same text, so whichever one is blank, the message names the two together.
 */
const MISSING = 'Enter voucher code and bill amount';

function Redeem() {
  // Undefined until the first success. Typing a code only hides the last result; clearing the
  // field again brings it back, since nothing here resets it.
  const [redeemed, setRedeemed] = useState<Redemption>();
  return (
    <EntryForm
      title="Redeem voucher"
      fields={{
        code: { label: 'Voucher code', kind: 'reference', need: MISSING },
        bill_amount: { label: 'Bill amount', kind: 'amount', need: MISSING },
      }}
      call={salonVoucherRedeem}
      lacks="Required"
      refused="Could not apply the voucher"
      button="Validate & Apply"
      busyLabel="Validating..."
      done={(answer, { code }) => {
        // The whole answer is kept for the breakdown below the form, while the returned pair is
        // the brief message: what the customer pays, and the code that was sent.
        setRedeemed(answer);
        return [`Customer pays ${formatAmount(answer.customer_pays)}`, code];
      }}
    >
      {typed => (typed.code || !redeemed ? null : <Applied {...redeemed} />)}
    </EntryForm>
  );
}

const Applied = ({ applied, remaining, customer_pays }: Redemption) => (
  <Lines
    lines={[
      { label: 'Applied', value: formatAmount(applied) },
      { label: 'Remaining on voucher', value: formatAmount(remaining) },
      { label: 'Customer pays', value: formatAmount(customer_pays), strong: true },
    ]}
  />
);

/**
 * With display 'none' a form leaves the layout but stays mounted. Rendering just the chosen side
 * would unmount the other and lose its draft, along with the last code or redemption it holds.
 */
const styles = StyleSheet.create({ hidden: { display: 'none' } });
