/*
 * Moves a rider in arrears one step up the ladder. The last step taken gives a position, and the
 * position after it selects the stage that is sent, the text that is shown and the extra input
 * that is asked for. Calls take optional notes, the guarantor's notice needs a guarantor on file,
 * and repossession needs a typed word. The save button receives its entry only once the condition
 * of the current stage is met. Past the last step the sheet shows a closing notice without
 * buttons.
 */
import {
  Button,
  ButtonRow,
  Field,
  type FormProps,
  Lines,
  Loaded,
  Note,
  plural,
  Sheet,
  StepBar,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bodaRiders } from '../riders/calls';
import { bodaEscalate, type Debtor, STAGES } from './calls';

/**
 * Must keep the order and length of STAGES, because both are read with the same index. Swapping
 * two entries here would show the text of one step while sending another.
 */
const LADDER = [
  {
    label: 'SMS Reminder',
    text: 'Send an SMS reminder to the rider about their outstanding arrears.',
    action: 'Send reminder',
  },
  {
    label: 'Owner Calls Rider',
    text: 'Log that you called the rider to discuss arrears. No SMS is sent.',
    action: 'Log call made',
  },
  {
    label: 'Guarantor Notice',
    text: "Send an SMS notice to the guarantor about the rider's unpaid arrears.",
    action: 'Send guarantor notice',
  },
  {
    label: 'Repossession',
    text: "Begin the repossession process. This will change the rider's status to exited.",
    action: 'Record repossession',
  },
];
/**
 * Compared exactly, so small letters or a stray space do not confirm. The prompt and the field
 * label spell the word out themselves and have to change with it.
 */
const WORD = 'REPOSSESS';

/** Takes the next step with a rider who is behind, and only that one. */
export function EscalateSheet({ rider, onClose }: FormProps & { rider: Debtor }) {
  const { entry, bind, form } = useDraft({ notes: '', word: '' }, rider.id);
  // Without an earlier step this is -1, so the next index is 0, the reminder. After "call" it is
  // 1, which leads to index 2, the guarantor. After "repossession" it is 3, and index 4 lies
  // outside both lists, which leaves stage and step undefined.
  const at = rider.escalation_stage ? STAGES.indexOf(rider.escalation_stage) : -1;
  const stage = STAGES[at + 1];
  const step = LADDER[at + 1];
  // The rider list is needed at the guarantor stage alone, to find whom the notice goes to. The
  // other stages pass null instead of asking for it.
  const riders = useLoad(bodaRiders, stage === 'guarantor' ? undefined : null);
  // Undefined until the list has arrived, which also holds the notice back during loading.
  const guarantor = riders.data?.riders?.find(({ id }) => id === rider.id);
  const save = useSave(bodaEscalate, {
    form,
    refused: 'Could not escalate',
    // The server's own message wins; without one, the label of the step just taken is shown.
    done: ({ message_sent }) => {
      said('Escalated', message_sent || `Advanced to ${step?.label}`);
      onClose();
    },
  });
  // For the guarantor this is the name itself, so a missing or empty name blocks the step, while a
  // missing phone number is merely shown. A reminder or a logged call needs nothing more.
  const isReady =
    stage === 'guarantor'
      ? guarantor?.guarantor_name
      : stage !== 'repossession' || entry.word === WORD;

  // Notes go along at the call stage only, trimmed; the other stages leave the field out of the
  // entry.
  return (
    <Sheet title="Escalate arrears" onClose={onClose}>
      <Lines
        label={rider.name}
        lines={[
          { label: 'Owed', value: wholeMoney(rider.total_owed), tone: 'bad', strong: true },
          { label: 'Outstanding', value: plural(rider.days_outstanding, 'day') },
        ]}
      />
      <StepBar steps={LADDER.map(({ label }) => label)} at={at} />
      {stage && step ? (
        <>
          <Tip tone="warn" title={`Next step: ${step.label}`} body={step.text} />
          {stage === 'guarantor' ? (
            <Loaded load={riders} failed="Could not load the guarantor">
              {() =>
                guarantor?.guarantor_name ? (
                  <Note>
                    {`To: ${guarantor.guarantor_name} (${guarantor.guarantor_phone || 'no phone'})`}
                  </Note>
                ) : (
                  <Tip tone="bad" title="No guarantor on file. Add one first." />
                )
              }
            </Loaded>
          ) : null}
          {stage === 'call' ? (
            <Field
              label="Notes"
              kind="note"
              hint="Notes about the call (optional)"
              {...bind('notes')}
            />
          ) : null}
          {stage === 'repossession' ? (
            <>
              <Tip
                tone="bad"
                title="This will begin the repossession process. Type REPOSSESS to confirm."
              />
              <Field label="Type REPOSSESS" kind="reference" {...bind('word')} />
            </>
          ) : null}
          <ButtonRow>
            <Button secondary label="Not yet" onPress={onClose} />
            <Button
              label={step.action}
              danger={stage === 'repossession'}
              {...save.button(
                isReady && {
                  rider_id: rider.id,
                  confirm: true,
                  ...(stage === 'call' && { notes: entry.notes.trim() }),
                },
                rider.id,
              )}
            />
          </ButtonRow>
        </>
      ) : (
        <Tip
          tone="bad"
          title="Repossession in progress"
          body="No further escalation steps available."
        />
      )}
    </Sheet>
  );
}
