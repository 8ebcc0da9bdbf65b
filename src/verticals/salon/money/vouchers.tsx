import { useState } from 'react';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  FormCard,
  formatAmount,
  isValid,
  join,
  Lines,
  Loaded,
  Note,
  notice,
  RecordList,
  readAmount,
  SectionLabel,
  said,
  Tip,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { salonServices } from '../desk/calls';
import {
  type Redemption,
  salonVoucherRedeem,
  salonVoucherSell,
  salonVouchers,
  type TillMethod,
  type VoucherSale,
} from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'card');

/** What the last sale or redemption gave. It stays while the person looks at the other side. */
interface CounterProps<Result> {
  last?: Result;
  done: (result: Result) => void;
  reload: () => Promise<boolean>;
}

type Redeemed = Partial<Redemption> & { method: TillMethod };

/** Sells gift vouchers, and takes them as payment. */
export function SalonVoucherScreen() {
  const vouchers = useLoad(salonVouchers);
  const [side, sides] = useChoice('sell', { sell: 'Sell', redeem: 'Redeem' }, 'What to do');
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
            <Sell last={code} done={setCode} reload={vouchers.reload} />
          ) : (
            <Redeem last={redeemed} done={setRedeemed} reload={vouchers.reload} />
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

function Sell({ last, done, reload }: CounterProps<string>) {
  const { entry, bind, clear } = useDraft({
    type: 'Amount' as VoucherSale['value_type'],
    amount: '',
    service: 0,
    name: '',
    method: 'cash' as TillMethod,
  });
  const services = useLoad(salonServices);
  const save = useSave(salonVoucherSell, {
    refused: 'Could not sell the voucher',
    reload,
    done: answer => {
      done(answer.code);
      said(answer.code, 'Voucher code');
      clear();
    },
  });
  const amount = readAmount(entry.amount);
  const submit = () => {
    const sale = {
      value_type: entry.type,
      purchaser_name: entry.name,
      payment_method: entry.method,
    };
    if (!entry.name.trim()) notice('Required', 'Purchaser name is required');
    else if (entry.type === 'Service') {
      if (entry.service) save.send({ ...sale, service_id: entry.service });
      else notice('Required', 'Select a service');
    } else if (amount === 'empty') notice('Required', 'Enter an amount');
    else if (isValid(amount)) save.send({ ...sale, amount });
  };
  return (
    <FormCard>
      <Choices label="Sell voucher" options={['Amount', 'Service']} {...bind('type')} />
      {entry.type === 'Amount' ? (
        <Field label="Amount" kind="amount" {...bind('amount')} />
      ) : (
        <Loaded load={services}>
          {list => <Choices label="Service" options={choicesOf(list)} {...bind('service')} />}
        </Loaded>
      )}
      <Field label="Purchaser name" kind="name" {...bind('name')} />
      <Choices label="Paid by" options={METHODS} {...bind('method')} />
      <Button
        label="Generate Voucher"
        busyLabel="Generating..."
        busy={save.sending()}
        onPress={submit}
      />
      <Tip title={last} body="Voucher code" />
    </FormCard>
  );
}

function Redeem({ last, done, reload }: CounterProps<Redeemed>) {
  const { entry, bind, clear } = useDraft({
    voucher: '',
    bill: '',
    method: 'cash' as TillMethod,
  });
  const save = useSave(salonVoucherRedeem, {
    refused: 'Could not apply the voucher',
    reload,
    done: (answer, { payment_method: method }) => {
      done({ ...answer, method });
      said(`Customer pays ${formatAmount(answer.customer_pays)}`);
      clear();
    },
  });
  const code = entry.voucher.trim();
  const bill = readAmount(entry.bill);
  const submit = () => {
    if (!code || bill === 'empty') notice('Required', 'Enter voucher code and bill amount');
    else if (isValid(bill)) save.send({ code, bill_amount: bill, payment_method: entry.method });
  };
  return (
    <FormCard>
      <SectionLabel>Redeem voucher</SectionLabel>
      <Field label="Voucher code" kind="capitals" {...bind('voucher')} />
      <Field label="Bill amount" kind="amount" {...bind('bill')} />
      <Choices label="The rest is paid by" options={METHODS} {...bind('method')} />
      <Button
        label="Validate & Apply"
        busyLabel="Validating..."
        busy={save.sending()}
        onPress={submit}
      />
      {last ? (
        <Lines
          lines={[
            { label: 'Applied', value: formatAmount(last.applied) },
            { label: 'Remaining on voucher', value: formatAmount(last.remaining) },
            { label: 'Customer pays', value: formatAmount(last.customer_pays), strong: true },
          ]}
        />
      ) : null}
      {last?.applied ? (
        <Note>
          {`Record the session at its full price, paid by ${METHODS.find(({ value }) => value === last.method)?.label}: the voucher is off that already.`}
        </Note>
      ) : null}
    </FormCard>
  );
}
