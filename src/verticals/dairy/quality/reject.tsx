/*
 * Records milk that is turned away at delivery, in full or in part. The user enters what was
 * brought and what was accepted, and the rejected litres are the difference, worked out again on
 * each render and never typed. The entry comes into being once a farmer, a test, a reason and a
 * rejected amount above zero are there. It is saved through an outbox, so finishing may come
 * without an answer.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  Field,
  isValid,
  join,
  labelOf,
  Page,
  readQuantity,
  said,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { BAND_OPTIONS, litres, SHIFT_OPTIONS, useShift } from '../looks';
import { type Band, dairyFarmers } from '../milk/calls';
import { FarmerPicker, farmerIn } from '../milk/farmerPicker';
import { dairyReject } from './calls';

/**
 * The red fill is added in one place for the whole list; the reasons below do the same.
 */
const TESTS = [
  { value: 'alcohol', label: 'Alcohol Test' },
  { value: 'lactometer', label: 'Lactometer' },
  { value: 'visual', label: 'Visual Inspection' },
].map(test => ({ ...test, fill: 'bad' }));
const REASONS = [
  { value: 'sour', label: 'Sour' },
  { value: 'watered', label: 'Watered' },
  { value: 'antibiotic', label: 'Antibiotic Residue' },
  { value: 'dirty_can', label: 'Dirty Can' },
  { value: 'below_minimum', label: 'Below Minimum' },
].map(reason => ({ ...reason, fill: 'bad' }));

/** How much is turned away and how much is taken, once both fields can be read. */
function splitOf({ total, accepted }: { total: string; accepted: string }) {
  const [brought, taken] = [readQuantity(total, 0), readQuantity(accepted, 0)];
  // Rounding to three decimals removes floating point remains: 0.3 less 0.1 would otherwise give
  // 0.19999999999999998. The result may be negative, as 10 brought and 12 accepted give -2, and
  // the form uses that to warn. If either field can't be read, everything is 0, which allows no
  // rejection.
  return isValid(brought) && isValid(taken)
    ? { brought, litres_accepted: taken, litres_rejected: Number((brought - taken).toFixed(3)) }
    : { brought: 0, litres_accepted: 0, litres_rejected: 0 };
}

/** Turns milk away, all of it or a part, with the farmer looking on. */
export function RejectScreen() {
  const farmers = useLoad(dairyFarmers, undefined, { keep: true });
  // The shift starts from a hook, so this call must stay unconditional and in its place among the
  // other hooks.
  const { entry, bind, form } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      total: '',
      accepted: '',
      shift: useShift(),
      test_type: '',
      reason: '',
      quality_band: 'c' as Band,
      notes: '',
    },
    { about: 'farmer_id', stays: ['shift'] },
  );
  const { farmer_id, shift, test_type, reason, quality_band, notes } = entry;

  const { brought, litres_accepted, litres_rejected } = splitOf(entry);
  // The chain gives a falsy value until everything needed is there, and the button gets that
  // instead of an entry. Notes are optional and don't hold it back. With nothing accepted the band
  // is sent as "c", even if another was picked before the accepted litres went back to 0 and hid
  // that choice.
  const rejection = farmer_id &&
    litres_rejected > 0 &&
    test_type &&
    reason && {
      farmer_id,
      litres_rejected,
      litres_accepted,
      test_type,
      reason,
      shift,
      quality_band: litres_accepted > 0 ? quality_band : 'c',
      notes,
    };
  // Looks in the loaded farmers, so it gives undefined for an id that isn't found there.
  const nameOf = (id: number) => farmerIn(farmers, id)?.name;

  const save = useOutbox(dairyReject, {
    form,
    title: milk => `${nameOf(milk.farmer_id)} · ${litres(milk.litres_rejected)} rejected`,
    // Without an answer nothing is announced. With one, the message is built from the entry that
    // was sent and not from the fields, which may have moved on by then. A rejection of 20 litres
    // with 5 accepted reads 15 rejected, the reason's label, and 5 accepted; for a full rejection
    // the last part is left out.
    done: (answer, milk) => {
      if (!answer) return;
      said(
        join(
          nameOf(milk.farmer_id),
          `${litres(milk.litres_rejected)} rejected`,
          labelOf(REASONS, milk.reason),
          milk.litres_accepted > 0 && `${litres(milk.litres_accepted)} accepted`,
        ),
      );
    },
  });

  // Everything past the farmer picker, the button included, waits for a farmer. The summary
  // appears once the litres brought are above 0.
  return (
    <Page
      title="Reject delivery"
      line="Record in front of the farmer."
      footer={
        farmer_id ? <Button danger label="Record rejection" {...save.button(rejection)} /> : null
      }
    >
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer_id ? (
        <>
          <Field
            autoFocus
            label="Total litres brought"
            kind="quantity"
            hint="Total litres"
            {...bind('total')}
          />
          <Choices label="Shift" options={SHIFT_OPTIONS} {...bind('shift')} />
          <Choices label="Test type" options={TESTS} {...bind('test_type')} />
          <Choices label="Reason" options={REASONS} {...bind('reason')} />
          <Field
            label="Litres accepted (0 = full reject)"
            kind="quantity"
            hint="0"
            note={litres_rejected < 0 ? 'More accepted than brought' : undefined}
            {...bind('accepted')}
          />
          {litres_accepted > 0 ? (
            <Choices
              label="Quality band for accepted portion"
              options={BAND_OPTIONS}
              {...bind('quality_band')}
            />
          ) : null}
          {brought > 0 ? (
            <Tip
              tone="bad"
              title={`${litres(litres_rejected)} rejected${
                litres_accepted > 0 ? ` · ${litres(litres_accepted)} accepted` : ' (full rejection)'
              }`}
            />
          ) : null}
          <Field
            label="Test details (optional)"
            hint="e.g. lactometer reading 1.024"
            {...bind('notes')}
          />
        </>
      ) : null}
    </Page>
  );
}
// The same call the screen loads at its start: without the farmers there is nobody to pick and no
// name for the messages.
RejectScreen.needs = [dairyFarmers];
