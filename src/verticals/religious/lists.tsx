import type { ReactNode } from 'react';
import { type Choice, Loaded, Note, useLoad } from '../../kit';
import { EVERYBODY, religiousFunds, religiousMembers } from './calls';

interface MemberAndFundProps {
  children: (members: Choice<number>[], funds: Choice<number>[], defaultFund?: number) => ReactNode;
}

/** What a form about somebody's gift chooses from. */
export function MembersAndFunds({ children }: MemberAndFundProps) {
  const everybody = useLoad(religiousMembers, EVERYBODY);
  const all = useLoad(religiousFunds);
  return (
    <Loaded load={everybody}>
      {({ members = [] }) => (
        <Loaded load={all}>
          {({ funds = [] }) =>
            members.length && funds.length ? (
              children(
                members.map(({ id, name, phone }) => ({ value: id, label: name, sub: phone })),
                funds.map(({ id, name }) => ({ value: id, label: name })),
                funds.find(({ is_default }) => is_default)?.id,
              )
            ) : (
              <Note>{members.length ? 'No funds configured' : 'No members yet'}</Note>
            )
          }
        </Loaded>
      )}
    </Loaded>
  );
}
