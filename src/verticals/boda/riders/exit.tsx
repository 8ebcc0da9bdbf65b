import { useState } from 'react';
import {
  Button,
  ButtonRow,
  Choices,
  cents,
  choicesOf,
  Field,
  humanize,
  isValid,
  join,
  Lines,
  Loaded,
  money,
  Page,
  Picker,
  readAmount,
  StepBar,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bodaExit, bodaLeavers, bodaSettlement, type ExitReason } from './calls';

const REASONS: { value: ExitReason; label: string }[] = [
  { value: 'voluntary', label: 'Voluntary' },
  { value: 'terminated', label: 'Terminated' },
  { value: 'absconded', label: 'Absconded' },
  { value: 'transfer', label: 'Transfer' },
];

const CHECKS = {
  mirrors: ['ok', 'missing', 'damaged'],
  helmet_jacket: ['returned', 'not_returned'],
  tyre_condition: ['good', 'worn', 'bald'],
  tool_kit: ['complete', 'incomplete', 'missing'],
  fuel_level: ['full', 'half', 'quarter', 'empty'],
};

/** Takes a rider out of the fleet, with his account and his bike. */
export function BodaExitSettlementScreen() {
  const leavers = useLoad(bodaLeavers);
  const { entry, bind, clear } = useDraft(
    {
      rider: undefined as number | undefined,
      reason: undefined as ExitReason | undefined,
    },
    { about: 'rider' },
  );
  const [reviewing, review] = useState<number>();
  const rider = leavers.data?.riders?.find(({ id }) => id === entry.rider);
  const { reason } = entry;
  const chosen = rider && reason && { ...rider, reason };
  if (chosen && chosen.id === reviewing)
    return (
      <Review
        rider={chosen}
        reload={leavers.reload}
        onClose={() => review(undefined)}
        onDone={clear}
      />
    );
  return (
    <Page
      title="Exit settlement"
      line="Who leaves, and why?"
      footer={
        <Button
          label="Work out the settlement"
          disabled={!chosen}
          onPress={() => review(rider?.id)}
        />
      }
    >
      <StepBar steps={['Rider', 'Settlement']} at={0} />
      <Loaded load={leavers} failed="Could not load riders">
        {({ riders = [] }) => (
          <Picker
            label="Rider"
            hint="Search a rider or plate"
            {...bind('rider')}
            options={choicesOf(riders, ({ plate }) => plate || 'No bike')}
          />
        )}
      </Loaded>
      <Choices label="Reason" options={REASONS} {...bind('reason')} />
    </Page>
  );
}

interface ReviewProps {
  rider: { id: number; name: string; plate?: string; reason: ExitReason };
  reload: () => Promise<boolean>;
  onClose: () => void;
  onDone: () => void;
}

function Review({ rider, reload, onClose, onDone }: ReviewProps) {
  const settlement = useLoad(
    bodaSettlement,
    { rider_id: rider.id },
    { refused: 'Could not calculate settlement' },
  );
  const { entry, bind } = useDraft(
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
  const { amount, why, ...checklist } = entry;
  const save = useSave(bodaExit, {
    refused: 'Could not process exit',
    reload: async () => {
      const [isFresh] = await Promise.all([reload(), settlement.reload()]);
      return isFresh;
    },
    done: ({ settlement_id }) => {
      said(`${rider.name} has left the fleet`, join(rider.plate, `Settlement ${settlement_id}`));
      onDone();
      onClose();
    },
  });
  const { balance = 0, fuel_balance = 0, deposit_held = 0 } = settlement.data ?? {};
  /** Below 0 when he owes more than the fleet holds. */
  const total = cents(balance - fuel_balance + deposit_held);
  const owes = Math.max(0, -total);
  const write_off_amount = owes ? readAmount(amount, 0) : 0;
  const reasonGiven = why.trim();
  const wrong = !isValid(write_off_amount)
    ? undefined
    : write_off_amount > owes
      ? `He owes ${money(owes)}: no more can be written off.`
      : write_off_amount > 0 && !reasonGiven
        ? 'Say why it is written off.'
        : undefined;
  const stays = isValid(write_off_amount) ? cents(owes - write_off_amount) : owes;
  const exit = settlement.data &&
    isValid(write_off_amount) &&
    !wrong && {
      rider_id: rider.id,
      exit_reason: rider.reason,
      total,
      write_off_amount,
      write_off_reason: write_off_amount ? reasonGiven : '',
      bike_checklist: { ...checklist, scratches_noted: checklist.scratches_noted.trim() },
    };
  return (
    <Page title={`Settlement for ${rider.name}`} line={rider.plate}>
      <StepBar steps={['Rider', 'Settlement']} at={1} />
      <Loaded load={settlement} failed="Could not calculate settlement">
        {() => (
          <>
            <Lines
              lines={[
                {
                  label: balance < 0 ? 'Owed in remittances' : 'Paid ahead',
                  value: money(Math.abs(balance)),
                  tone: balance < 0 ? 'bad' : undefined,
                },
                { label: 'Owed for fuel', value: money(fuel_balance) },
                { label: 'Deposit held', value: money(deposit_held), tone: 'good' },
                total < 0
                  ? { label: 'He still owes', value: money(owes), tone: 'bad', strong: true }
                  : {
                      label: 'To give back to him',
                      value: money(total),
                      tone: 'good',
                      strong: true,
                    },
              ]}
            />
            {owes ? (
              <>
                <Field
                  label="Write off (KSh)"
                  kind="amount"
                  hint="0"
                  note={wrong ?? (stays ? `${money(stays)} stays in the arrears.` : undefined)}
                  {...bind('amount')}
                />
                <Field label="Reason for the write-off" kind="note" {...bind('why')} />
              </>
            ) : null}
            {Object.entries(CHECKS).map(([item, answers]) => (
              <Choices
                key={item}
                label={humanize(item)}
                options={answers.map(value => ({ value, label: humanize(value) }))}
                {...bind(item as keyof typeof CHECKS)}
              />
            ))}
            <Field label="Scratches noted" {...bind('scratches_noted')} />
            <Tip
              tone="bad"
              title={`This takes ${rider.name} out of the fleet`}
              body="His account is closed and his bike comes back. It can't be undone."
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
