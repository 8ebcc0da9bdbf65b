/*
 * Turns M-Pesa requests into rows, each with a pill for its state and, where something is left to
 * do, one button. Whether a request is being waited for comes from useFollowed and not from its
 * own status, and the button hands the request to follow. With a receipt, or while it is followed,
 * a row offers no button.
 */
import { join, money, type PillLook, Rows } from '../../../kit';
import { shortDay } from '../looks';
import type { Prompt } from './calls';
import { follow, useFollowed } from './prompts';

/**
 * The order of the checks decides: a receipt outranks everything, and being followed outranks the
 * status, so a failed request reads Waiting while it is followed again.
 */
function pillOf({ receipt, status }: Prompt, isWaiting: boolean): PillLook {
  if (receipt) return { text: 'Paid', ink: 'good' };
  if (isWaiting) return { text: 'Waiting', ink: 'warn' };
  if (status === 'confirmed') return { text: 'Paid, not recorded', ink: 'bad' };
  if (status === 'failed') return { text: 'Did not pay', ink: 'bad' };
  return { text: 'No answer', ink: 'warn' };
}

/** M-Pesa requests, and what can still be done about each. */
export function Requests({ label, prompts }: { label: string; prompts: Prompt[] }) {
  const followed = useFollowed();
  if (!prompts.length) return null;
  const rows = prompts.map(one => {
    const { checkout_request_id: id, member_name, payment, status, receipt } = one;
    const isWaiting = followed.includes(id);
    const again = status === 'confirmed' ? 'Record payment' : 'Check again';
    return {
      key: id,
      title: member_name,
      lines: [
        receipt &&
          join(`Runs to ${shortDay(receipt.new_expiry_date)}`, `Receipt ${receipt.receipt_number}`),
      ],
      right: money(payment.amount),
      pill: pillOf(one, isWaiting),
      actions: receipt || isWaiting ? [] : [{ label: again, onPress: () => follow(one) }],
    };
  });
  return <Rows label={label} rows={rows} />;
}
