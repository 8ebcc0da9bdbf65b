import {
  Field,
  type FormProps,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  readWhole,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { equipmentAccountSave, equipmentAccounts } from './calls';

const band = (share: number) => (share >= 80 ? 'bad' : share >= 50 ? 'warn' : 'good');

/** Companies that hire on credit, and how much of it they use. */
export function EquipmentCorporateScreen() {
  const accounts = useLoad(equipmentAccounts);
  return (
    <RecordList
      title="Corporate Accounts"
      add={{
        label: '+ Add Account',
        form: close => <AccountForm reload={accounts.reload} onClose={close} />,
      }}
      load={accounts}
      empty="No corporate accounts"
      row={({ credit_limit: limit = 0, credit_used: used = 0, ...account }) => {
        const share = Math.min(100, Math.round((used / (limit || 1)) * 100));
        return {
          key: account.id,
          title: account.name,
          lines: [
            [account.contact_name, account.contact_phone].filter(Boolean).join(' - '),
            join(
              `Limit ${money(limit)}`,
              `Used ${money(used)}`,
              `Available ${money(Math.max(0, limit - used))}`,
            ),
            `${account.payment_terms_days || 30}-day terms`,
          ],
          right: `${share}% used`,
          rightTone: band(share),
          share,
          shareTone: band(share),
        };
      }}
    />
  );
}

const AccountForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Account"
    start={{ name: '', contact: '', phone: '', limit: '', terms: '30' }}
    call={equipmentAccountSave}
    entry={typed => {
      const [name, contact_name, contact_phone] = [typed.name, typed.contact, typed.phone].map(
        text => text.trim(),
      );
      const credit_limit = readAmount(typed.limit);
      const days = readWhole(typed.terms, 30);
      if (!name || !contact_name || !contact_phone || !isValid(credit_limit))
        return 'All fields are required';
      if (!isValid(days)) return 'Type the payment terms as a number of days';
      return { name, contact_name, contact_phone, credit_limit, payment_terms_days: days || 30 };
    }}
    button={['Save Account']}
    done={() => ['Saved', 'Corporate account created']}
  >
    {({ bind }) => (
      <>
        <Field label="Company Name" hint="Company name" {...bind('name')} />
        <Field label="Contact Name" kind="name" hint="Contact person" {...bind('contact')} />
        <Field label="Contact Phone" kind="phone" hint="0700000000" {...bind('phone')} />
        <Field label="Credit Limit (KSh)" kind="amount" hint="e.g. 500000" {...bind('limit')} />
        <Field label="Payment Terms (days)" kind="whole" hint="30" {...bind('terms')} />
      </>
    )}
  </EntryForm>
);
