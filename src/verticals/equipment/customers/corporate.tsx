/*
 * Lists the companies that hire on credit with their limit, use and what is left, and offers a
 * form for a new one. The rows come from `equipmentAccounts`, and the percentage and its colour
 * are worked out here from two sums. The add button depends on `equipmentAccountSave.for`, so the
 * right to save is stated once, beside the request.
 */
import {
  EntryForm,
  type FormProps,
  join,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { equipmentAccountSave, equipmentAccounts } from './calls';

/**
 * Both bounds belong to the worse band: 80 is 'bad', 79 and 50 are 'warn', 49 is 'good'. It gets
 * the rounded share, so 79.5 percent already counts as 80.
 */
const band = (share: number) => (share >= 80 ? 'bad' : share >= 50 ? 'warn' : 'good');

/** Companies that hire on credit, and how much of it they use. */
export function CorporateScreen({ me }: ScreenProps) {
  const accounts = useLoad(equipmentAccounts);
  return (
    <RecordList
      title="Corporate Accounts"
      add={
        may(equipmentAccountSave.for, me) && {
          label: '+ Add Account',
          form: close => <AccountForm onClose={close} />,
        }
      }
      load={accounts}
      empty="No corporate accounts"
      row={({ credit_limit: limit = 0, credit_used: used = 0, ...account }) => {
        // A used 250,000 of 300,000 gives 83. A missing or zero limit divides by 1 instead of 0,
        // so a used sum of 1 or more shows as 100 and no use as 0. Use beyond the limit stops at
        // 100, while the 'Used' line still shows the full sum.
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

const MISSING = 'All fields are required';

/**
 * The 30 days appear as the first value, as `ifEmpty` and as the fallback in the account's row, so
 * a change of the usual terms touches all three.
 */
const AccountForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Account"
    fields={{
      name: { label: 'Company Name', need: MISSING, hint: 'Company name' },
      contact_name: { label: 'Contact Name', kind: 'name', need: MISSING, hint: 'Contact person' },
      contact_phone: { label: 'Contact Phone', kind: 'phone', need: MISSING, hint: '0700000000' },
      credit_limit: {
        label: 'Credit Limit (KSh)',
        kind: 'amount',
        need: MISSING,
        zero: true,
        hint: 'e.g. 500000',
      },
      payment_terms_days: {
        label: 'Payment Terms (days)',
        kind: 'whole',
        start: '30',
        ifEmpty: 30,
        zero: false,
        hint: '30',
      },
    }}
    call={equipmentAccountSave}
    button="Save Account"
    lacks="Error"
    done={() => ['Saved', 'Corporate account created']}
  />
);
