/*
 * Stands in front of the app and holds back a group that is not configured yet until its first
 * settings are saved. Everybody else passes straight through to the children.
 */
import { useState } from 'react';
import { Choices, EntryForm, FormCard, Link, Page, useLoad } from '../../kit';
import type { GateProps } from '../../kit/frame/vertical';
import { chamaSettingsSave, chamaSetupStatus } from './calls';
import { CYCLES, GROUP_TYPES } from './settings';

/** A new group says first what it is called and what everybody pays. */
export function SetupGate({ me, onSignOut, kinds, children }: GateProps) {
  // Undefined until the server has answered, then true for a new group and false for any other.
  const [isNew, setNew] = useState<boolean>();
  // Asked once: a group is only kept waiting when the server knows that it is new.
  const { data, failure } = useLoad(chamaSetupStatus, isNew === undefined ? undefined : null);
  // Set while drawing, so the test for undefined is what keeps this from repeating forever. A
  // failure gives false: a group is let in when its status cannot be read.
  if (isNew === undefined && (data || failure)) setNew(Boolean(data && !data.configured));
  // Undefined passes too, so the app is already drawn while the question is under way.
  if (!isNew) return children(me);
  return (
    <Page title="Set up your group" line="You can change all of this later.">
      <FormCard>
        <EntryForm
          fields={{
            name: { label: 'Group name', need: 'Enter the name of the group' },
            type: { label: 'Group type', options: GROUP_TYPES, start: 'merry_go_round' },
            contribution_amount: {
              label: 'Contribution amount (KSh)',
              kind: 'amount',
              need: 'Enter what everybody contributes',
            },
            cycle: { label: 'Cycle', options: CYCLES, start: 'monthly' },
            due_day: { label: 'Due day of month', kind: 'whole', zero: false, ifEmpty: 1 },
          }}
          call={chamaSettingsSave}
          button="Start"
          done={() => {
            // Opens the gate: the next drawing returns the children instead of the form.
            setNew(false);
            return ['Your group is ready', 'Add its members under "Members".'];
          }}
        />
      </FormCard>
      {kinds ? <Choices {...kinds} /> : null}
      <Link label="Log out" onPress={onSignOut} />
    </Page>
  );
}
