import {
  Field,
  type FormProps,
  isValid,
  Lines,
  Loaded,
  Page,
  RecordList,
  Rows,
  readQuantity,
  StatGrid,
  tw,
  useLoad,
} from '../../../kit';
import { FarmerPicker, farmerIn } from '../milk/farmerPicker';
import { listFarmers, readQuality, readRates, recordTest } from './calls';
import { EntryForm } from './form';
import { GOOD, WARN } from './looks';

const BANDS: Record<string, object> = {
  A: GOOD,
  C: { ink: tw.red700, fill: tw.red50, line: tw.red200 },
};

/** How the milk tests, farmer by farmer. */
export function Quality() {
  const quality = useLoad(readQuality, undefined, { refused: 'Failed to load quality trend' });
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
        pill: band ? { text: band, ...BANDS[band] } : undefined,
      })}
      add={{
        label: 'Record quality test',
        form: close => <TestForm reload={quality.reload} onClose={close} />,
      }}
    />
  );
}

function TestForm(props: FormProps) {
  const farmers = useLoad(listFarmers);
  return (
    <EntryForm
      title="Record quality test"
      start={{
        farmer_id: undefined as number | undefined,
        fat: '',
        snf: '',
        lactometer: '',
        acidity: '',
        result: '',
      }}
      fields={bind => (
        <>
          <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
          <Field label="Fat %" kind="quantity" hint="e.g. 3.8" {...bind('fat')} />
          <Field label="SNF %" kind="quantity" hint="e.g. 8.2" {...bind('snf')} />
          <Field
            label="Lactometer reading"
            kind="quantity"
            hint="e.g. 28"
            {...bind('lactometer')}
          />
          <Field label="Acidity (optional)" kind="quantity" hint="e.g. 0.14" {...bind('acidity')} />
          <Field
            label="Result / band (optional)"
            hint="e.g. Pass / A / Reject"
            {...bind('result')}
          />
        </>
      )}
      read={({ farmer_id, result, ...texts }) => {
        const fat = readQuantity(texts.fat, undefined);
        const snf = readQuantity(texts.snf, undefined);
        const lactometer = readQuantity(texts.lactometer, undefined);
        const acidity = readQuantity(texts.acidity, undefined);
        return (
          farmer_id &&
          isValid(fat) &&
          isValid(snf) &&
          isValid(lactometer) &&
          isValid(acidity) && { farmer_id, fat, snf, lactometer, acidity, result }
        );
      }}
      call={recordTest}
      button={['Record test', 'Enter farmer ID', 'Recording…']}
      refused="Failed to record quality test"
      done={({ farmer_id }) => [
        'Recorded',
        `Quality test recorded for farmer ${farmerIn(farmers, farmer_id)?.name}.`,
      ]}
      {...props}
    />
  );
}

/** What a litre of each band pays, and what buyers pay for it. */
export function Rates() {
  const rates = useLoad(readRates, undefined, { refused: 'Failed to load rates' });
  return (
    <Page title="Rates">
      <Loaded load={rates}>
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
            <Rows
              label="Quality bands"
              rows={bands.map(({ band, description, rate, premium, discount }) => ({
                title: `Band ${band}`,
                lines: [description],
                right: rate ? `KES ${rate}/L` : undefined,
                rightTone: rate >= base_rate ? 'good' : 'warn',
                pill: premium
                  ? { text: `+${premium}`, ...GOOD }
                  : discount
                    ? { text: `-${discount}`, ...WARN }
                    : undefined,
              }))}
            />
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
      </Loaded>
    </Page>
  );
}
