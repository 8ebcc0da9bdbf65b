/*
 * Shows how the farmers' milk tests, records a new test, and sets out what each quality band and
 * buyer pays. The quality screen takes averages and farmer rows from one answer and opens the test
 * form from its list. The rates screen only reads: Held keeps an empty answer from turning into a
 * page of zeros, and the margin is worked out on the spot from the two rates.
 */
import {
  EntryForm,
  type FormProps,
  Lines,
  Loaded,
  Page,
  RecordList,
  Rows,
  StatGrid,
  useLoad,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { farmerField, farmerIn } from '../milk/farmerPicker';
import {
  dairyStandaloneQuality,
  dairyStandaloneQualityRecord,
  dairyStandaloneRates,
  filled,
} from './calls';
import { Held } from './held';

/**
 * Looked up by the band exactly as the server spells it, in capitals. A band that is not listed,
 * such as B, gets no ink of its own.
 */
const INKS: Record<string, string> = { A: 'good', C: 'bad' };

/** How the milk tests, farmer by farmer. */
export function QualityScreen() {
  const quality = useLoad(dairyStandaloneQuality, undefined, {
    refused: 'Failed to load quality trend',
  });
  // The averages on top treat 0 as not measured and show a dash, whereas a farmer's own row puts
  // "?" only for a missing value and would print a 0 as "0%". Tests follow the second rule: 0
  // reads "0 tests", and undefined leaves the place empty.
  return (
    <RecordList
      title="Quality"
      load={quality}
      head={({ avg_fat, avg_snf, rejections = 0, period }) => (
        <StatGrid
          stats={[
            { label: 'Avg fat %', value: avg_fat ? `${avg_fat}%` : '—', tone: 'good' },
            { label: 'Avg SNF %', value: avg_snf ? `${avg_snf}%` : '—' },
            { label: 'Rejections', value: rejections, tone: rejections > 0 ? 'bad' : 'dim' },
            { label: 'Period', value: period || 'Month' },
          ]}
        />
      )}
      rows={answer => answer.farmers}
      section={() => 'Quality by farmer'}
      row={({ farmer_id, name, avg_fat, avg_snf, tests, band }) => ({
        key: farmer_id,
        title: name || String(farmer_id),
        lines: [`Fat ${avg_fat ?? '?'}% · SNF ${avg_snf ?? '?'}%`],
        right: tests === undefined ? undefined : `${tests} tests`,
        rightTone: 'dim',
        pill: band ? { text: band, ink: INKS[band] } : undefined,
      })}
      add={{
        label: 'Record quality test',
        form: close => <TestForm onClose={close} />,
      }}
    />
  );
}

/**
 * Only the farmer is given a "need" text. The readings have none, so a test can be entered with
 * some of them left blank, and filled sees the entry before it is sent.
 */
function TestForm(props: FormProps) {
  // The load stays in reach of the closing message, which finds the farmer's name by the id that
  // was sent.
  const load = useLoad(dairyFarmers);
  return (
    <Loaded load={load}>
      {farmers => (
        <EntryForm
          title="Record quality test"
          fields={{
            farmer_id: farmerField(farmers, 'Enter farmer ID'),
            fat: { label: 'Fat %', kind: 'quantity', hint: 'e.g. 3.8' },
            snf: { label: 'SNF %', kind: 'quantity', hint: 'e.g. 8.2' },
            lactometer: { label: 'Lactometer reading', kind: 'quantity', hint: 'e.g. 28' },
            acidity: { label: 'Acidity (optional)', kind: 'quantity', hint: 'e.g. 0.14' },
            result: { label: 'Result / band (optional)', hint: 'e.g. Pass / A / Reject' },
          }}
          call={dairyStandaloneQualityRecord}
          entry={filled}
          button="Record test"
          tells
          busyLabel="Recording…"
          refused="Failed to record quality test"
          done={(_, { farmer_id }) => [
            'Recorded',
            `Quality test recorded for farmer ${farmerIn(load, farmer_id)?.name}.`,
          ]}
          {...props}
        />
      )}
    </Loaded>
  );
}

/** What a litre of each band pays, and what buyers pay for it. */
export function RatesScreen() {
  // The defaults in the destructuring below stand in for fields that are undefined, so a partly
  // filled answer still gives rates of 0 and empty lists to work with.
  const rates = useLoad(dairyStandaloneRates, undefined, { refused: 'Failed to load rates' });
  // The margin is the sell rate less the base rate: 52 and 45 give "KES 7.0/L" in green, 44 and 45
  // give "KES -1.0/L" in red. Without a base rate above 0 it is a dash, as the difference would be
  // the whole sell rate. A band that pays the base rate exactly still counts as good, and where a
  // band has both premium and discount, the premium is the one shown.
  return (
    <Page title="Rates">
      <Held load={rates} none="No rate data available.">
        {({ base_rate = 0, sell_rate = 0, effective_date, bands = [], buyer_rates = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Base buy rate', value: `KES ${base_rate}/L`, tone: 'primary' },
                { label: 'Avg sell rate', value: `KES ${sell_rate}/L`, tone: 'good' },
                { label: 'Effective date', value: effective_date || 'Current' },
                {
                  label: 'Margin',
                  value: base_rate > 0 ? `KES ${(sell_rate - base_rate).toFixed(1)}/L` : '—',
                  tone: sell_rate > base_rate ? 'good' : 'bad',
                },
              ]}
            />
            {bands.length ? (
              <Rows
                label="Quality bands"
                rows={bands.map(
                  ({ band, description, fat_min, fat_max, rate = 0, premium, discount }) => ({
                    title: `Band ${band}`,
                    lines: [description || `Fat ${fat_min ?? '?'}–${fat_max ?? '?'}%`],
                    right: rate ? `KES ${rate}/L` : undefined,
                    rightTone: rate >= base_rate ? 'good' : 'warn',
                    pill: premium
                      ? { text: `+${premium}`, ink: 'good' }
                      : discount
                        ? { text: `-${discount}`, ink: 'warn' }
                        : undefined,
                  }),
                )}
              />
            ) : null}
            <Lines
              label="Buyer rates"
              lines={buyer_rates.map(({ buyer_name, rate }) => ({
                label: buyer_name,
                value: rate ? `KES ${rate}/L` : '—',
                tone: 'good',
              }))}
            />
          </>
        )}
      </Held>
    </Page>
  );
}
