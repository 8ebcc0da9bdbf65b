/*
 * Takes a rider out of the fleet in two steps: choose the rider and the reason, then go through
 * the settlement and confirm. The first step opens the second by storing a key made of the rider's
 * id and status, and the second shows as long as that key still fits. The second step loads the
 * account, works out what may be written off, collects the state of the bike and sends it all as
 * one exit.
 */
import { Fragment } from 'react';
import {
  Button,
  ButtonRow,
  Choices,
  cents,
  Field,
  FormPlace,
  isValid,
  join,
  type Line,
  Lines,
  Loaded,
  money,
  Page,
  readAmount,
  StepBar,
  said,
  signTone,
  Tip,
  useBackStep,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
  wordChoices,
} from '../../../kit';
import {
  bodaExit,
  bodaRiders,
  bodaSettlement,
  type ExitReason,
  type Rider,
  type Settlement,
} from './calls';
import { isActive, RiderPicker } from './picker';
import { STATUS } from './riders';

const REASONS: { value: ExitReason; label: string }[] = [
  { value: 'voluntary', label: 'Voluntary' },
  { value: 'terminated', label: 'Terminated' },
  { value: 'absconded', label: 'Absconded' },
  { value: 'transfer', label: 'Transfer' },
];

/**
 * The keys have to match the checklist fields in the draft of Review, since the casts there bind
 * each item by its key. Scratches are free text and have a field of their own.
 */
const CHECKS = {
  mirrors: { label: 'Mirrors', answers: ['ok', 'missing', 'damaged'] },
  helmet_jacket: { label: 'Helmet and jacket', answers: ['returned', 'not_returned'] },
  tyre_condition: { label: 'Tyres', answers: ['good', 'worn', 'bald'] },
  tool_kit: { label: 'Tool kit', answers: ['complete', 'incomplete', 'missing'] },
  fuel_level: { label: 'Fuel', answers: ['full', 'half', 'quarter', 'empty'] },
};

/**
 * Answers that bring up the deposit warning, whichever item they belong to: "missing" serves both
 * mirrors and tool kit. Worn tyres and an empty tank bring up none.
 */
const FAULTS = ['missing', 'damaged', 'not_returned', 'bald', 'incomplete'];

/** Takes a rider out of the fleet, with his account and his bike. */
export function ExitSettlementScreen() {
  const riders = useLoad(bodaRiders);
  const { entry, bind, clear } = useDraft(
    {
      rider: undefined as number | undefined,
      reason: undefined as ExitReason | undefined,
    },
    { about: 'rider' },
  );
  const [reviewing, review] = useOpenHere();
  const rider = riders.data?.riders?.find(({ id }) => id === entry.rider);
  const { reason } = entry;
  // The reason travels with the rider, so Review gets both or is not shown at all.
  const chosen = rider && reason && { ...rider, reason };
  // Who has left has another status, also where the answer got lost: then the review is over.
  const leaving = rider && `${rider.id} ${rider.status}`;
  // Opened as "7 active", the review ends once the reloaded list makes it "7 exited".
  if (chosen && leaving && leaving === reviewing)
    return (
      <FormPlace inList name={leaving}>
        <Review rider={chosen} onClose={() => review(undefined)} onDone={clear} />
      </FormPlace>
    );
  return (
    <Page
      title="Exit settlement"
      line="Who leaves, and why?"
      footer={
        <Button
          label="Work out the settlement"
          disabled={!chosen}
          onPress={() => review(leaving)}
        />
      }
    >
      <StepBar steps={['Rider', 'Settlement']} at={0} />
      <RiderPicker
        load={riders}
        pill={one => (isActive(one) ? undefined : STATUS[one.status ?? ''])}
        {...bind('rider')}
      />
      <Choices label="Reason" options={REASONS} {...bind('reason')} />
    </Page>
  );
}

interface ReviewProps {
  rider: Rider & { reason: ExitReason };
  onClose: () => void;
  onDone: () => void;
}

/**
 * The second step: the account on top, the bike's checklist below, and the confirmation. Its draft
 * is kept under the rider's id, and the exit is sent under that id too.
 */
function Review({ rider, onClose, onDone }: ReviewProps) {
  const settlement = useLoad(
    bodaSettlement,
    { rider_id: rider.id },
    { refused: 'Could not calculate settlement' },
  );
  const { entry, bind, form } = useDraft(
    {
      amount: '',
      why: '',
      mirrors: '',
      helmet_jacket: '',
      tyre_condition: '',
      tool_kit: '',
      scratches_noted: '',
      fuel_level: '',
    },
    rider.id,
  );
  // Whatever is in the draft besides the amount and its reason ends up in the checklist that is
  // sent, so a new draft field has to be taken out here unless it belongs there.
  const { amount, why, ...checklist } = entry;
  const save = useSave(bodaExit, {
    form,
    refused: 'Could not process exit',
    // Clears the chosen rider and reason before closing, so the first step comes back empty.
    done: ({ settlement_id }) => {
      said(
        `${rider.name} has left the fleet`,
        join(rider.bike_plate, settlement_id && `Settlement ${settlement_id}`),
      );
      onDone();
      onClose();
    },
  });
  // While the exit is being sent the condition is false, so this step back is not on offer then.
  useBackStep(!save.sending(), onClose);
  const { balance = 0, fuel_balance = 0 } = settlement.data ?? {};
  // The most that can be written off, with the deposit left out of it. A balance of -1,200 and 300
  // for fuel give 1,500; a balance of 500 covers the 300 and gives 0.
  const owes = cents(Math.max(0, fuel_balance - balance));
  // With nothing owed the field is hidden, so text left in the draft must not count.
  const write_off_amount = owes ? readAmount(amount, 0) : 0;
  const isOwed = isValid(write_off_amount) && write_off_amount <= owes;
  // The defaults above would make a missing balance look like a settled account. Without this
  // check an exit could be confirmed on figures that never came.
  const isKnown = settlement.data?.balance !== undefined;
  // Stays false until the account is known and the write-off is a valid amount no higher than the
  // debt.
  const exit = isKnown &&
    isOwed && {
      rider_id: rider.id,
      exit_reason: rider.reason,
      write_off_amount,
      write_off_reason: why.trim(),
      bike_checklist: { ...checklist, scratches_noted: checklist.scratches_noted.trim() },
    };
  return (
    <Page title={`Settlement for ${rider.name}`} line={rider.bike_plate}>
      <StepBar steps={['Rider', 'Settlement']} at={1} />
      <Loaded load={settlement} failed="Could not calculate settlement">
        {account => (
          <>
            {isKnown ? (
              <Lines lines={linesOf(account, isOwed ? write_off_amount : 0)} />
            ) : (
              <Tip tone="bad" title="Could not calculate settlement" />
            )}
            {owes ? (
              <>
                <Field
                  label="Write off (KSh)"
                  kind="amount"
                  hint="0"
                  note={
                    isValid(write_off_amount) && !isOwed
                      ? `He owes ${money(owes)}: no more can be written off.`
                      : undefined
                  }
                  {...bind('amount')}
                />
                <Field label="Reason for the write-off" kind="note" {...bind('why')} />
              </>
            ) : null}
            {Object.entries(CHECKS).map(([item, { label, answers }]) => (
              <Fragment key={item}>
                <Choices
                  label={label}
                  options={wordChoices(answers)}
                  {...bind(item as keyof typeof CHECKS)}
                />
                {FAULTS.includes(checklist[item as keyof typeof CHECKS]) ? (
                  <Tip tone="bad" title="May be taken off his deposit" />
                ) : null}
              </Fragment>
            ))}
            <Field label="Scratches noted" {...bind('scratches_noted')} />
            <Tip
              tone="bad"
              title={`This takes ${rider.name} out of the fleet`}
              body="Look at the figures above once more."
            />
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button secondary label="Back to the rider" onPress={onClose} />
        <Button danger label="Confirm the exit" {...save.button(exit, rider.id)} />
      </ButtonRow>
    </Page>
  );
}

/**
 * Turns the account into the lines of the settlement, with the result last.
 */
function linesOf(account: Partial<Settlement>, writtenOff: number): Line[] {
  const { balance = 0, fuel_balance = 0, deposit_held = 0 } = account;
  // Above 0 the fleet pays, below 0 he does. A balance of -1,200, 300 for fuel, a deposit of 1,000
  // and 200 written off make -300, shown as 300 that he still owes. With 500 written off it comes
  // to 0, which is labelled as money to give back.
  const total = cents(balance - fuel_balance + deposit_held + writtenOff);
  return [
    {
      label: balance < 0 ? 'Owed in remittances' : 'Paid ahead',
      value: money(Math.abs(balance)),
      tone: balance < 0 ? 'bad' : undefined,
    },
    { label: 'Owed for fuel', value: money(fuel_balance) },
    { label: 'Deposit held', value: money(deposit_held), tone: 'good' },
    { label: 'Written off', value: writtenOff ? money(writtenOff) : undefined },
    {
      label: total < 0 ? 'He still owes' : 'To give back to him',
      value: money(Math.abs(total)),
      tone: signTone(total),
      strong: true,
    },
  ];
}
