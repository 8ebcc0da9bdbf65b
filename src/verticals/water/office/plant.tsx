/*
 * Records production runs and water quality tests. The production screen works out the wastage and
 * the unaccounted litres from the typed figures on each render, but sends only the figures; the
 * total in the success message comes from the answer. The quality screen lists past tests and
 * opens a form whose tips follow what is typed. The reconciliation note and the tips inform and do
 * not block saving.
 */
import {
  Alerts,
  Button,
  brand,
  cents,
  EntryForm,
  type FieldSpec,
  formatDay,
  join,
  Lines,
  Page,
  RecordList,
  SectionLabel,
  said,
  sum,
  Tip,
  tw,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { waterProduce, waterQuality, waterQualityRecord } from './calls';

/**
 * One spec for the four wastage fields. Starting at '0' and counting an emptied field as 0 keeps
 * each of them a number in the sum. `as const` keeps the literal types, while `satisfies` still
 * checks them against `FieldSpec`.
 */
const waste = (label: string) =>
  ({ label, kind: 'quantity', start: '0', ifEmpty: 0, after: 'L' }) as const satisfies FieldSpec;

/** Litres that may be missing before somebody should read the meters again. */
const SLACK = 5;

/** One production run: water in, water out, and what went to waste. */
export function ProductionScreen() {
  // The order of these entries matters, because the page places the fields by position: 0 and 1 at
  // the top, 2 to 5 under the wastage heading, 6 at the end. An entry added or moved here needs
  // the slices below changed with it.
  const { fields, typed, isReadable, form } = useFields({
    source_litres: {
      label: 'Source water in (litres, metered)',
      kind: 'quantity',
      hint: '500',
    },
    treated_litres: {
      label: 'Treated output (litres)',
      kind: 'quantity',
      hint: '450',
      ifEmpty: 0,
    },
    wastage_rejects: waste('Rejects'),
    wastage_backwash: waste('Backwash'),
    wastage_flushing: waste('Flushing'),
    wastage_spillage: waste('Spillage'),
    batch_code: { label: 'Batch code (optional)', hint: 'e.g. B-20250809' },
  });
  // Whatever is not named here lands in `wastage` and is summed, so a new field that is not waste
  // must be named too. Source water has no `ifEmpty`, hence its default of 0 for the sums.
  const { source_litres = 0, treated_litres, batch_code, ...wastage } = typed;
  const wasted = sum(Object.values(wastage), litres => litres);
  // Above 0, water went in that nothing explains; below 0, more came out than went in. 500 in, 450
  // treated and 40 wasted leaves 10, which is flagged.
  const missing = cents(source_litres - treated_litres - wasted);
  // The absolute value flags a gap in either direction: 6 and -6 are off, while exactly 5 still
  // passes.
  const isOff = Math.abs(missing) > SLACK;
  const save = useSave(waterProduce, {
    form,
    // The details come from the answer. Without source litres in it the message keeps its title
    // alone, so no line with undefined figures is shown.
    done: run => {
      said(
        'Production recorded',
        run.source_litres
          ? join(
              `${run.source_litres}L in`,
              `${run.treated_litres}L treated`,
              `${run.total_wastage}L wastage`,
              run.batch_code && `Batch: ${run.batch_code}`,
            )
          : undefined,
      );
    },
  });
  // The button gets an entry only when the fields are readable and source water is above 0.
  // `source_litres` is repeated after the spread so that the defaulted number replaces one that
  // may be undefined. The question is passed only when more was treated than came in: 510 from 500
  // asks, 450 does not.
  return (
    <Page
      title="Record production"
      line="Enter today's production run figures."
      footer={
        <Button
          label="Record production"
          busyLabel="Recording..."
          {...save.button(
            isReadable && source_litres > 0 && { ...typed, source_litres },
            undefined,
            treated_litres > source_litres && [
              'Warning',
              'Treated litres exceed source litres — possible meter error. Proceed?',
              'Proceed',
            ],
          )}
        />
      }
    >
      {fields.slice(0, 2)}
      <SectionLabel>Wastage breakdown</SectionLabel>
      {fields.slice(2, 6)}
      {isReadable ? (
        <Lines
          label="Reconciliation check"
          lines={[
            { label: 'Total wastage', value: `${wasted.toFixed(1)} L` },
            {
              label: 'Unaccounted',
              value: `${missing.toFixed(1)} L`,
              note: isOff ? '(check readings)' : undefined,
              tone: isOff ? brand.tan : undefined,
            },
          ]}
        />
      ) : null}
      {fields[6]}
    </Page>
  );
}

/** How clean the water is, test by test. */
export function QualityScreen() {
  // Tests and permits come in one answer. Which permits count as expiring is the server's
  // decision: the page filters on `expiring_soon` and uses `days_left` only in the text.
  const quality = useLoad(waterQuality);
  return (
    <RecordList
      title="Quality tests"
      line="TDS · pH · Chlorine · Microbiological"
      add={{
        label: '+ Record test',
        // The tips take 0 for a missing TDS and 7 for a missing pH, both within target, so an
        // empty form opens without warnings. The limits themselves pass: TDS 500 and pH 6.5 or 8.5
        // show nothing, 501 and 8.6 do.
        form: close => (
          <EntryForm
            title="New quality test"
            fields={{
              tds_ppm: {
                label: 'TDS (ppm) — target < 500',
                kind: 'quantity',
                hint: 'e.g. 320',
                need: 'Enter the TDS reading',
                zero: true,
              },
              ph: {
                label: 'pH — target 6.5–8.5',
                kind: 'quantity',
                hint: 'e.g. 7.2',
                need: 'Enter the pH reading',
                zero: true,
              },
              chlorine_residual_ppm: {
                label: 'Chlorine residual (ppm)',
                kind: 'quantity',
                hint: 'e.g. 0.5',
                need: 'Enter the chlorine reading',
                zero: true,
              },
              microbiological: {
                label: 'Microbiological',
                options: [
                  { value: 'pass', label: 'Pass' },
                  { value: 'fail', label: 'Fail', fill: tw.red600 },
                ],
                start: 'pass',
              },
              tested_by: { label: 'Tested by', kind: 'name', hint: 'Name of tester' },
              notes: { label: 'Notes (optional)', kind: 'note', hint: 'Any notes...' },
            }}
            call={waterQualityRecord}
            button="Record test"
            busyLabel="Recording..."
            onClose={close}
          >
            {({ tds_ppm = 0, ph = 7, microbiological }) => (
              <>
                {tds_ppm > 500 ? <Tip tone="warn" title="TDS > 500 ppm — above target" /> : null}
                {ph < 6.5 || ph > 8.5 ? <Tip tone="warn" title="pH outside target range" /> : null}
                {microbiological === 'fail' ? (
                  <Tip tone="bad" title="Microbiological FAIL — report to health authority" />
                ) : null}
              </>
            )}
          </EntryForm>
        ),
      }}
      load={quality}
      head={({ permits = [] }) => (
        <>
          <Alerts
            label="Permits"
            alerts={permits
              .filter(permit => permit.expiring_soon)
              .map(
                ({ permit_type, days_left }) =>
                  `${permit_type.toUpperCase()} expires in ${days_left} day(s)`,
              )}
          />
          <SectionLabel>Test history</SectionLabel>
        </>
      )}
      rows={answer => answer.tests}
      empty="No tests recorded yet"
      row={test => ({
        key: test.id,
        title: formatDay(test.date),
        lines: [`TDS ${test.tds_ppm} · pH ${test.ph} · Cl ${test.chlorine_residual_ppm}`],
        right: test.microbiological === 'pass' ? 'Micro: Pass' : 'Micro: FAIL',
        rightTone: test.microbiological === 'pass' ? 'good' : 'bad',
      })}
    />
  );
}
