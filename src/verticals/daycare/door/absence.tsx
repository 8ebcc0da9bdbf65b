/*
 * Lists the children whose status today is still not_arrived and lets the user record a reason for
 * one of them. The screen loads today's attendance and filters it, and the result feeds both the
 * count and the rows. A row opens AbsenceForm, which keeps the reason in a draft for that child
 * and sends it with the child's id.
 */
import { Button, type FormProps, RecordList, said, useDraft, useLoad, useSave } from '../../../kit';
import { daycareAttendanceToday, type ExpectedChild } from '../calls';
import { roomOf, rowOf, useDoorSearch } from '../looks';
import { Suggested } from '../suggested';
import { daycareAbsence } from './calls';

const REASONS = ['Unwell', 'Family trip', 'Appointment', 'No word'];

/** Who has not come today, and why. */
export function AbsenceScreen() {
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  const missing = today.data?.children?.filter(({ status }) => status === 'not_arrived') ?? [];
  return (
    <RecordList
      title="Record Absence"
      line={() => `${missing.length} children not arrived`}
      load={today}
      rows={() => missing}
      empty="All children accounted for"
      search={search}
      row={child => ({
        ...rowOf(child),
        lines: [roomOf(child)],
        pill: { text: 'Not arrived', ink: 'warn' },
      })}
      open={(child, close) => <AbsenceForm child={child} onClose={close} />}
    />
  );
}

function AbsenceForm({ child, onClose }: FormProps & { child: ExpectedChild }) {
  const { entry, bind, form } = useDraft({ reason: '' }, child.id);
  // Spaces alone count as no reason: "  " trims to "", and the button then gets that empty string
  // in place of a request body.
  const reason = entry.reason.trim();
  const save = useSave(daycareAbsence, {
    form,
    done: () => {
      said('Recorded', `${child.name} marked absent: ${reason}`);
      onClose();
    },
  });
  return (
    <>
      <Suggested
        label="Absence reason"
        other="Or type a reason"
        options={REASONS}
        {...bind('reason')}
      />
      <Button
        label="Record absence"
        {...save.button(reason && { child_id: child.id, reason }, child.id)}
      />
    </>
  );
}
