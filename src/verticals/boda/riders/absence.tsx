/*
 * Records that a rider is absent, with a reason and an optional note. The rider is chosen first,
 * which brings up the reasons and the note; the reason then decides what the tip says about
 * arrears. The request exists once both are chosen, and the answer's count of unexcused days
 * decides whether an escalation is announced.
 */
import {
  Button,
  Choices,
  Field,
  join,
  Page,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bodaAbsence, bodaRiders, type Reason } from './calls';
import { RiderPicker } from './picker';

/**
 * The excused flag picks the wording and tone on this screen; the request carries the reason
 * alone, not the flag. Being a Record over Reason, a new reason does not compile until it has an
 * entry here.
 */
const REASONS: Record<Reason, { label: string; excused: boolean }> = {
  sick: { label: 'Sick', excused: true },
  travel: { label: 'Travel', excused: true },
  repair: { label: 'Bike in repair', excused: true },
  no_show: { label: 'No-show', excused: false },
};

/** From so many unexcused days in a row on, the ladder begins. */
const TOO_MANY = 3;

/** Marks a rider absent today. */
export function AbsenceScreen() {
  const riders = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      rider: undefined as number | undefined,
      reason: undefined as Reason | undefined,
      notes: '',
    },
    { about: 'rider' },
  );
  // Stays undefined until the list has loaded and holds the chosen id, which also keeps the
  // request from being built.
  const rider = riders.data?.riders?.find(({ id }) => id === entry.rider);
  const { reason } = entry;
  const save = useSave(bodaAbsence, {
    form,
    // Reads the reason from what was sent, not from the form, which may have changed since. A
    // count of 3 adds the escalation text, a count of 2 does not.
    done: ({ consecutive_unexcused = 0 }, sent) => {
      const { label, excused } = REASONS[sent.reason];
      said(
        join(rider?.name, label),
        excused
          ? 'Excused — no arrears accrued'
          : join(
              'Unexcused — arrears accrued',
              consecutive_unexcused >= TOO_MANY && 'Escalation triggered',
            ),
        excused ? undefined : 'warn',
      );
    },
  });
  const absence = rider && reason && { rider_id: rider.id, reason, notes: entry.notes.trim() };
  return (
    <Page
      title="Record absence"
      line="Mark a rider absent. Excused absences don't accrue arrears."
      footer={
        <Button
          label={!rider ? 'Select a rider first' : !reason ? 'Select a reason' : 'Record absence'}
          {...save.button(absence)}
        />
      }
    >
      <RiderPicker load={riders} {...bind('rider')} />
      {rider ? (
        <>
          <Choices
            label="Reason"
            {...bind('reason')}
            options={Object.entries(REASONS).map(([value, { label, excused }]) => ({
              value: value as Reason,
              label,
              sub: excused ? 'Excused' : 'Unexcused',
            }))}
          />
          {reason ? (
            <Tip
              {...(REASONS[reason].excused
                ? { title: 'Excused — daily target zeroed, no arrears will accrue' }
                : {
                    title: 'Unexcused — daily target stands, arrears will accrue',
                    tone: 'warn',
                  })}
            />
          ) : null}
          <Field label="Note (optional)" hint="e.g. says flu, back Thursday" {...bind('notes')} />
        </>
      ) : null}
    </Page>
  );
}
