/*
 * Extends a membership by the days somebody is away. The loaded members become the choices of a
 * form, which sends the member, the days and a reason that may stay empty. The end date shown
 * afterwards is read from the answer to the call, not worked out here.
 */
import { choicesOf, EntryForm, FormCard, join, Loaded, Page, useLoad } from '../../../kit';
import { gymMembers } from '../calls';
import { shortDay } from '../looks';
import { gymFreeze } from './calls';

/** Somebody travels or is ill: the days are added to the end of the membership. */
export function Freeze() {
  // An answer without members gives an empty list of choices. Only "lapsed" is filtered out, so
  // somebody without a status can still be chosen.
  const members = useLoad(gymMembers);
  return (
    <Page title="Freeze" line="The days away are added to the end of the membership">
      <Loaded load={members}>
        {({ members: list = [] }) => (
          <FormCard>
            <EntryForm
              fields={{
                member_id: {
                  label: 'Member',
                  options: choicesOf(
                    list.filter(({ status }) => status !== 'lapsed'),
                    ({ member_number, expiry_date }) =>
                      join(member_number, `runs to ${shortDay(expiry_date)}`),
                  ),
                  need: 'Choose the member',
                },
                days: { label: 'Days', kind: 'whole', need: 'Enter the days' },
                reason: { label: 'Reason', hint: 'Travel, injury, illness' },
              }}
              call={gymFreeze}
              button="Freeze the membership"
              refused="Could not freeze"
              done={({ new_expiry_date }) => [`It now runs to ${shortDay(new_expiry_date)}`]}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}
