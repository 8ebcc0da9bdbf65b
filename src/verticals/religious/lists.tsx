/*
 * Loads members and funds for the gift and pledge forms, and holds a form back until both have
 * arrived and neither is empty.
 */
import type { ReactNode } from 'react';
import { choicesOf, Loaded, Note, useLoad } from '../../kit';
import { EVERYBODY, religiousFunds, religiousMembers } from './calls';

/** What a form about somebody's gift chooses from. `whenThere` puts it on the page once it can be filled. */
export function useMembersAndFunds() {
  const everybody = useLoad(religiousMembers, EVERYBODY);
  const all = useLoad(religiousFunds);
  const { members = [] } = everybody.data ?? {};
  const { funds = [] } = all.data ?? {};
  return {
    members: choicesOf(members, ({ phone }) => phone),
    funds: choicesOf(funds),
    defaultFund: funds.find(({ is_default }) => is_default)?.id,
    // The loads are nested, so members come first, also in the note: with both lists empty it
    // reads "No members yet".
    whenThere: (form: ReactNode) => (
      <Loaded load={everybody}>
        {() => (
          <Loaded load={all}>
            {() =>
              members.length && funds.length ? (
                form
              ) : (
                <Note>{members.length ? 'No funds configured' : 'No members yet'}</Note>
              )
            }
          </Loaded>
        )}
      </Loaded>
    ),
  };
}
