/*
 * Records the test readings for one of today's collections and shows the band they give. Picking a
 * collection brings up the fields; once butterfat and SNF are in, the band is worked out on the
 * spot as a preview and the entry can be saved. The answer then takes over at the top of the page,
 * with the band it carries, until another collection is picked.
 */
import { useState } from 'react';
import {
  Button,
  formatNumber,
  Loaded,
  Page,
  Picker,
  Tip,
  useDraft,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { BANDS, bandName } from '../looks';
import { dairyToday } from '../milk/calls';
import { bandOf, dairyQualityRecord, type QualityEntry, type QualityResult } from './calls';

/**
 * The keys are spread into the entry as they are, so they have to be the field names of
 * QualityEntry.
 */
const READINGS = {
  butterfat: { label: 'Butterfat %', kind: 'quantity', hint: 'e.g. 3.5' },
  snf: { label: 'SNF %', kind: 'quantity', hint: 'e.g. 8.5' },
  density: { label: 'Density', kind: 'quantity', hint: 'e.g. 1.028' },
  temperature: { label: 'Temperature (C)', kind: 'quantity', hint: 'e.g. 4' },
  acidity: { label: 'Acidity %', kind: 'quantity', hint: 'e.g. 0.14' },
} as const;

/** Tests the milk of one collection. */
export function QualityScreen() {
  const day = useLoad(dairyToday, {});
  const { entry, bind, form } = useDraft(
    { chosen: undefined as number | undefined },
    { about: 'chosen' },
  );
  const { chosen } = entry;
  // Holds the entry together with the answer, because the message shows the SNF and the answer's
  // type has none.
  const [result, setResult] = useState<QualityResult & QualityEntry>();
  const { fields, typed, missing, form: readings } = useFields(READINGS, {}, chosen);
  const save = useSave(dairyQualityRecord, {
    form: [form, readings],
    // The answer is spread last, so its butterfat replaces the one that was typed.
    done: (answer, test) => setResult({ ...test, ...answer }),
  });

  const { butterfat, snf } = typed;
  // Butterfat and SNF are compared with undefined, so a reading of 0 is not taken for a missing
  // one. Naming them again after the spread gives them a type without undefined.
  const test =
    chosen && !missing && butterfat !== undefined && snf !== undefined
      ? { collection_id: chosen, ...typed, butterfat, snf }
      : undefined;
  // Both readings have to reach a band's limits: butterfat 3.6 with SNF 8.2 misses "a" for the SNF
  // and gives "b".
  const band = test && bandOf(test.butterfat, test.snf);

  return (
    <Page
      title="Quality Test"
      line="Select a collection to test"
      footer={
        chosen ? (
          <>
            {band ? <Tip tone={BANDS[band]} title={`Computed Band: ${bandName(band)}`} /> : null}
            <Button
              label={test ? 'Record Quality Test' : (missing ?? 'Enter butterfat and SNF first')}
              {...save.button(test, chosen)}
            />
          </>
        ) : null
      }
    >
      {result ? (
        <Tip
          tone={BANDS[result.band]}
          title={`Quality Test Recorded: ${bandName(result.band)}`}
          body={`${result.farmer} - ${formatNumber(result.litres)}L\nBF: ${result.butterfat}% | SNF: ${result.snf.toFixed(1)}%`}
        />
      ) : null}
      <Loaded load={day}>
        {({ collections = [] }) => (
          <Picker
            label="Collection"
            hint="Search a farmer"
            empty="No collections today. Record a collection first."
            value={chosen}
            onChange={(id, name) => {
              // Cleared before the new choice is stored, or the last collection's result would
              // stand above the readings of the next one.
              setResult(undefined);
              bind('chosen').onChange(id, name);
            }}
            options={collections.map(one => ({
              value: one.id,
              label: one.farmer,
              sub: `${one.litres}L - ${one.shift} - ${bandName(one.quality_band)}`,
              of: one,
            }))}
          />
        )}
      </Loaded>
      {chosen ? fields : null}
    </Page>
  );
}
