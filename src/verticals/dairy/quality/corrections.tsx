import {
  Button,
  ButtonRow,
  Choices,
  Field,
  type FormProps,
  formatDay,
  humanize,
  isValid,
  Loaded,
  may,
  Note,
  notice,
  Page,
  Picker,
  RecordList,
  readQuantity,
  type ScreenProps,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { BAND_OPTIONS, bandName, SHIFT_OPTIONS } from '../words';
import {
  type CorrectedField,
  dairyCorrectable,
  dairyCorrectionApprove,
  dairyCorrectionRequest,
  dairyCorrections,
} from './calls';

const STATUS = {
  pending: { ink: tw.amber500 },
  approved: { ink: tw.green600 },
  rejected: { ink: tw.red500 },
};

/** What was asked to be put right, and what the owner said. */
export function DairyCorrectionsScreen({ go, me }: ScreenProps) {
  const corrections = useLoad(dairyCorrections);
  return (
    <RecordList
      title="Corrections"
      line="Pending until the owner decides"
      action={<Button small label="+ Request" onPress={() => go('dairy-correct')} />}
      load={corrections}
      rows={answer => answer.corrections}
      empty="No corrections yet"
      row={one => ({
        key: one.id,
        title: `${one.farmer_name} - ${one.field_changed} ${one.old_value} -> ${one.new_value}`,
        lines: [
          `${one.collection_date} ${one.collection_shift} - by ${one.requested_by}`,
          one.reason,
          one.rejection_reason && `Rejected: ${one.rejection_reason}`,
        ],
        pill: { text: humanize(one.status), ...(STATUS[one.status] ?? STATUS.rejected) },
      })}
      openLabel={one => (may('owner', me) && one.status === 'pending' ? 'Decide' : undefined)}
      open={(one, close) => <Decision id={one.id} reload={corrections.reload} onClose={close} />}
    />
  );
}

function Decision({ id, reload, onClose }: FormProps & { id: number }) {
  const { entry, bind } = useDraft({ reason: '' });
  const save = useSave(dairyCorrectionApprove, {
    refused: 'Could not save the decision',
    reload,
    done: ({ payout_adjustment }, { action }) => {
      said(
        action === 'approve'
          ? `Approved. Payout adjustment: ${wholeMoney(payout_adjustment)}`
          : 'Correction rejected',
      );
      onClose();
    },
  });
  const reject = () => {
    const rejection_reason = entry.reason.trim();
    if (!rejection_reason) notice('Error', 'Rejection reason is required');
    else save.send({ correction_id: id, action: 'reject', rejection_reason }, id);
  };
  return (
    <>
      <Field label="Reason, if you reject it" {...bind('reason')} />
      <ButtonRow>
        <Button label="Reject" secondary danger disabled={save.sending()} onPress={reject} />
        <Button
          label="Approve"
          busy={save.sending()}
          onPress={() => save.send({ correction_id: id, action: 'approve' }, id)}
        />
      </ButtonRow>
    </>
  );
}

const FIELDS: { value: CorrectedField; label: string }[] = [
  { value: 'litres', label: 'Litres' },
  { value: 'quality_band', label: 'Quality Band' },
  { value: 'shift', label: 'Shift' },
];

/** Asks for a collection to be put right. */
export function DairyCorrectScreen({ id, goInstead }: ScreenProps & { id?: number }) {
  const load = useLoad(dairyCorrectable);
  const { entry, bind, edit } = useDraft(
    {
      collection_id: id,
      field_changed: 'litres' as CorrectedField,
      new_value: '',
      reason: '',
    },
    { about: 'collection_id' },
  );
  const save = useSave(dairyCorrectionRequest, {
    refused: 'Could not submit',
    done: () => {
      said('Correction request submitted - pending owner approval');
      goInstead('dairy-corrections');
    },
  });
  const { collection_id, field_changed, reason } = entry;
  const milk = load.data?.collections?.find(one => one.id === collection_id);
  const litres = readQuantity(entry.new_value);
  const typed = isValid(litres) ? String(litres) : '';
  const new_value = field_changed === 'litres' ? typed : entry.new_value;
  const isNew = new_value && new_value !== String(milk?.[field_changed]);
  return (
    <Page
      title="Request a correction"
      line="The owner approves or rejects it."
      footer={
        milk ? (
          <Button
            label="Submit request"
            busyLabel="Submitting..."
            {...save.button(
              isNew &&
                reason.trim() && {
                  collection_id: milk.id,
                  field_changed,
                  new_value,
                  reason: reason.trim(),
                },
              milk.id,
            )}
          />
        ) : null
      }
    >
      <Loaded load={load}>
        {({ collections = [] }) => (
          <>
            {collection_id && !milk ? (
              <Note>This milk is paid out already, so it can't be corrected any more.</Note>
            ) : null}
            <Picker
              label="Collection"
              hint="Search a farmer or a day"
              empty="No collections that are still to be paid"
              {...bind('collection_id')}
              options={collections.map(one => ({
                value: one.id,
                label: one.farmer,
                sub: `${formatDay(one.date)} ${one.shift} · ${one.litres}L · ${bandName(one.quality_band)}`,
                of: one,
              }))}
            />
          </>
        )}
      </Loaded>
      {milk ? (
        <>
          <Choices
            label="What is wrong?"
            options={FIELDS}
            value={field_changed}
            onChange={field => edit({ field_changed: field, new_value: '' })}
          />
          {field_changed === 'litres' ? (
            <Field
              label="Litres"
              kind="quantity"
              hint={String(milk.litres)}
              note="0 where there was no milk"
              {...bind('new_value')}
            />
          ) : (
            <Choices
              label="New value"
              options={field_changed === 'shift' ? SHIFT_OPTIONS : BAND_OPTIONS}
              {...bind('new_value')}
            />
          )}
          <Field label="Why" kind="note" {...bind('reason')} />
        </>
      ) : null}
    </Page>
  );
}
