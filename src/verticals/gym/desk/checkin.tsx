import { useState } from 'react';
import {
  Button,
  formatTime,
  join,
  Loaded,
  Page,
  Picker,
  plural,
  type ScreenProps,
  Sheet,
  said,
  Tip,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, type Listed } from '../calls';
import { memberChoices, shortDay } from '../looks';
import { type Expired, gymCheckin } from './calls';

type Flag = Expired & {
  member_id: number;
  /** So says the list, and not the server at the door. */
  isListed?: boolean;
};

const without = (flags: Flag[], id: number) => flags.filter(({ member_id }) => member_id !== id);

/** Lets a member in: a name, a tap, and the door. Who has not paid comes in only by the desk's word. */
export function CheckinScreen({ go }: ScreenProps) {
  const members = useLoad(gymMembers, undefined, { keep: true });
  /** Read before this screen opened: who had lapsed may have paid since. */
  const [old] = useState(members.data);
  const [count, setCount] = useState(0);
  /** Whoever was turned down first is dealt with first: the next one waits behind the sheet. */
  const [flags, setFlags] = useState<Flag[]>([]);
  const list = (members.data?.members ?? []).filter(({ status }) => status !== 'cancelled');
  const byId = (id?: number) => list.find(member => member.id === id);
  // Who has paid at another phone is stopped no more once the list says so.
  const [flagged] = flags.filter(one => !one.isListed || byId(one.member_id)?.is_lapsed);
  const flag = (one: Flag) => setFlags(all => [...without(all, one.member_id), one]);
  const unflag = (member_id: number) => setFlags(all => without(all, member_id));
  const checkin = useSave(gymCheckin, {
    refused: flagged ? 'Override failed' : 'Check-in failed',
    done: ({ member_name, checked_in_at }, { member_id, override }) => {
      const { days_until_expiry: left = 0 } = byId(member_id) ?? {};
      unflag(member_id);
      setCount(now => now + 1);
      said(
        `${member_name} is in · ${override ? 'Override' : formatTime(checked_in_at)}`,
        !override && left < 0 && members.data !== old
          ? 'The membership has run out: ask for the renewal.'
          : undefined,
      );
    },
    failed: ({ message, refusal, left }, { member_id }) => {
      if (refusal?.error !== 'expired') return message;
      const expired = refusal as unknown as Expired;
      flag({ ...expired, member_id });
      // Nobody looks at the sheet any more.
      if (left) return `${expired.member_name} is not in: the membership is not paid.`;
    },
  });

  const coming = list.filter(({ id }) => checkin.sending(id)).map(({ name }) => name);
  const soFar = count
    ? `${plural(count, 'check-in')} since you opened this`
    : 'A name, a tap, the door';
  const pick = (member?: Listed) => {
    if (!member) return;
    const { id: member_id, name: member_name, plan, expiry_date = '' } = member;
    const days_since_expiry = Math.abs(member.days_until_expiry ?? 0);
    if (member.is_lapsed && members.data !== old) {
      flag({ member_id, member_name, plan, expiry_date, days_since_expiry, isListed: true });
      members.reload();
    } else checkin.send({ member_id }, member_id);
  };

  return (
    <Page title="Check in" line={coming.length ? `Checking in ${coming.join(', ')}...` : soFar}>
      <Loaded load={members}>
        {() => (
          <Picker
            label="Who is here?"
            hint="Name or phone"
            empty="No members yet"
            options={memberChoices(list)}
            value={undefined}
            onChange={id => pick(byId(id))}
          />
        )}
      </Loaded>
      {flagged ? (
        <Sheet title={flagged.member_name} onClose={() => unflag(flagged.member_id)}>
          <Tip
            tone="bad"
            title={`The membership ended ${plural(flagged.days_since_expiry, 'day')} ago`}
            body={join(
              flagged.plan,
              flagged.expiry_date && `ran to ${shortDay(flagged.expiry_date)}`,
            )}
          />
          <Button
            label="Take the payment"
            onPress={() => {
              unflag(flagged.member_id);
              go('take', { member: flagged.member_id });
            }}
          />
          <Button
            label="Let in anyway"
            secondary
            danger
            {...checkin.button({ member_id: flagged.member_id, override: true }, flagged.member_id)}
          />
        </Sheet>
      ) : null}
    </Page>
  );
}
