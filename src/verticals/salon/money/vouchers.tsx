import { type ReactNode, useState } from 'react';
import {
  choicesOf,
  EntryForm,
  FormCard,
  formatAmount,
  join,
  Lines,
  LoadFailure,
  Note,
  RecordList,
  SectionLabel,
  Tip,
  useChoice,
  useLoad,
  waysToPay,
} from '../../../kit';
import { salonServices } from '../desk/calls';
import {
  type Redemption,
  salonVoucherRedeem,
  salonVoucherSell,
  salonVouchers,
  type TillMethod,
} from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'card');

/** Sells gift vouchers, and takes them as payment. */
export function SalonVoucherScreen() {
  const vouchers = useLoad(salonVouchers);
  const [side, sides] = useChoice('sell', { sell: 'Sell', redeem: 'Redeem' }, 'What to do');
  // What the last one gave stays in view until the next is typed, also after a look at the other side.
  const [code, setCode] = useState<string>();
  const [redeemed, setRedeemed] = useState<Redeemed>();
  return (
    <RecordList
      title="Vouchers"
      line="Sell and redeem gift vouchers"
      above={
        <>
          {sides}
          {side === 'sell' ? (
            <FormCard>
              <Sell done={setCode}>
                <Tip title={code} body="Voucher code" />
              </Sell>
            </FormCard>
          ) : (
            <FormCard>
              <Redeem done={setRedeemed}>{redeemed ? <Applied {...redeemed} /> : null}</Redeem>
            </FormCard>
          )}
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

interface CounterProps<Result> {
  done: (result: Result) => void;
  /** What the last one gave. */
  children: ReactNode;
}

const WORTH = { Amount: 'Enter an amount', Service: 'Select a service' };

function Sell({ done, children }: CounterProps<string>) {
  const services = useLoad(salonServices);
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
          payment_method: { label: 'Paid by', options: METHODS, start: 'cash' },
        }}
        call={salonVoucherSell}
        entry={sale => (sale.amount || sale.service_id ? sale : WORTH[sale.value_type])}
        lacks="Required"
        refused="Could not sell the voucher"
        button="Generate Voucher"
        busyLabel="Generating..."
        done={({ code }) => {
          done(code);
          return [code, 'Voucher code'];
        }}
      >
        {typed => (typed.purchaser_name ? null : children)}
      </EntryForm>
    </>
  );
}

const MISSING = 'Enter voucher code and bill amount';

const Redeem = ({ done, children }: CounterProps<Redeemed>) => (
  <EntryForm
    title="Redeem voucher"
    fields={{
      code: { label: 'Voucher code', kind: 'capitals', need: MISSING },
      bill_amount: { label: 'Bill amount', kind: 'amount', need: MISSING },
      payment_method: { label: 'The rest is paid by', options: METHODS, start: 'cash' },
    }}
    call={salonVoucherRedeem}
    lacks="Required"
    refused="Could not apply the voucher"
    button="Validate & Apply"
    busyLabel="Validating..."
    done={(answer, { payment_method }) => {
      done({ ...answer, payment_method });
      return [`Customer pays ${formatAmount(answer.customer_pays)}`];
    }}
  >
    {typed => (typed.code ? null : children)}
  </EntryForm>
);

interface Redeemed extends Redemption {
  payment_method: TillMethod;
}

const Applied = ({ applied, remaining, customer_pays, payment_method }: Redeemed) => (
  <>
    <Lines
      lines={[
        { label: 'Applied', value: formatAmount(applied) },
        { label: 'Remaining on voucher', value: formatAmount(remaining) },
        { label: 'Customer pays', value: formatAmount(customer_pays), strong: true },
      ]}
    />
    {applied ? (
      <Note>
        {`Record the session at its full price, paid by ${METHODS.find(({ value }) => value === payment_method)?.label}: the voucher is off that already.`}
      </Note>
    ) : null}
  </>
);
