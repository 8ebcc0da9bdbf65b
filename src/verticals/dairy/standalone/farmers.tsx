import { useState } from 'react';
import {
  Button,
  cents,
  EntryForm,
  Field,
  formatDay,
  isValid,
  join,
  Lines,
  Loaded,
  Page,
  RecordList,
  Rows,
  readDay,
  StatGrid,
  sum,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { FarmerPicker } from '../milk/farmerPicker';
import { dairyStatement } from '../payout/calls';
import { cycleOf, type Span, thisMonth } from '../periods';
import { filled, listFarmers, saveFarmer } from './calls';
import { kes } from './looks';

const NEED = 'Name and phone required';

/** Who brings milk, and how much this month. */
export function Farmers() {
  const farmers = useLoad(listFarmers, undefined, { refused: 'Failed to load farmers' });
  return (
    <RecordList
      title="Farmers"
      load={farmers}
      rows={answer => answer.farmers}
      section={() => `Farmers (${farmers.data?.farmers?.length})`}
      empty="No farmers yet. Add the first one."
      search={{
        hint: 'Search by name, number, or phone',
        texts: one => [one.name, one.farmer_number, one.phone],
      }}
      row={({ id, name, location, phone, month_litres, status }) => ({
        key: id,
        title: name || String(id),
        lines: [join(location, phone)],
        right: month_litres === undefined ? undefined : `${month_litres}L`,
        rightTone: 'primary',
        pill: status ? { text: status } : undefined,
      })}
      add={{
        label: 'Add farmer',
        form: close => (
          <EntryForm
            title="Add farmer"
            fields={{
              name: {
                label: 'Full name',
                kind: 'name',
                hint: 'Joseph Maina',
                big: true,
                need: NEED,
              },
              phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000', need: NEED },
              route: { label: 'Route (optional)', hint: 'Gatundu' },
              id_number: { label: 'ID number (optional)', kind: 'digits', hint: 'e.g. 12345678' },
            }}
            call={saveFarmer}
            entry={filled}
            button="Add farmer"
            tells
            busyLabel="Saving…"
            refused="Failed to save farmer"
            done={(_, { name }) => ['Added', `${name} added as a farmer.`]}
            onClose={close}
          />
        ),
      }}
    />
  );
}

/** The days of a month typed as "2025-07"; without one, this month's. */
function monthOf(text: string): Span | undefined {
  if (!text.trim()) return thisMonth();
  const date_from = readDay(`${text.trim()}-01`);
  return isValid(date_from)
    ? { date_from, date_to: cycleOf(`${date_from.slice(0, 8)}16`).date_to }
    : undefined;
}

/** What one farmer brought in a month, what came off it, and what is left. */
export function Statement() {
  const farmers = useLoad(listFarmers);
  const { entry, edit } = useDraft({ farmer_id: undefined as number | undefined, period: '' });
  const [asked, ask] = useState<{ farmer_id: number } & Span>();
  const statement = useLoad(dairyStatement, asked ?? null, {
    refused: 'Failed to load statement',
  });
  const { farmer_id, period } = entry;
  const span = monthOf(period);
  /** Another farmer or month is another statement. */
  const change = (changes: Partial<typeof entry>) => {
    edit(changes);
    ask(undefined);
  };
  return (
    <Page title="Statement">
      <FarmerPicker
        farmers={farmers}
        value={farmer_id}
        onChange={id => change({ farmer_id: id })}
      />
      <Field
        label="Period (optional)"
        hint="e.g. 2025-07 or leave blank for current"
        note={span ? undefined : 'Type a month such as 2025-07'}
        value={period}
        onChange={text => change({ period: text })}
      />
      <Button
        icon="plus"
        label="Load statement"
        busyLabel="Loading…"
        busy={statement.waiting}
        disabled={!farmer_id || !span}
        onPress={() =>
          asked ? statement.reload() : farmer_id && span && ask({ farmer_id, ...span })
        }
      />
      <Loaded load={statement}>
        {({ farmer, location, total_litres, gross, deductions = [], net, deliveries = [] }) => {
          const taken = cents(sum(deductions, one => one.amount));
          return (
            <>
              <Tip
                title={farmer}
                body={`Period: ${period.trim() || 'current'} · Route: ${location || '—'}`}
              />
              <StatGrid
                stats={[
                  { label: 'Total litres', value: `${total_litres ?? 0}L`, tone: 'primary' },
                  { label: 'Gross value', value: kes(gross) },
                  { label: 'Deductions', value: kes(taken), tone: taken > 0 ? 'warn' : 'dim' },
                  { label: 'Net paid', value: kes(net), tone: 'good' },
                ]}
              />
              <Lines
                label="Deductions"
                lines={deductions.map(({ label, amount }) => ({
                  label,
                  value: kes(amount),
                  tone: 'warn',
                }))}
              />
              <Rows
                label="Daily detail"
                rows={deliveries.map(one => ({
                  key: one.id,
                  title: formatDay(one.date),
                  lines: [
                    `Rate KES ${one.rate ?? '?'}/L · Band ${one.quality_band?.toUpperCase() || '—'}`,
                  ],
                  right: `${one.litres}L`,
                  rightTone: 'primary',
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
