/*
 * Lists and adds farmers, and shows the statement of one farmer for a period. Both screens load
 * the same register, one for its rows and the other for its picker. In StatementScreen what is
 * being typed and what was asked for are two states: the button copies the first into the second,
 * and only the second drives the load. Any change to the draft clears what was asked.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  EntryForm,
  Field,
  formatDay,
  join,
  Lines,
  Opened,
  Page,
  RecordList,
  Rows,
  StatGrid,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { bandName } from '../looks';
import { dairyFarmers } from '../milk/calls';
import { FarmerPicker } from '../milk/farmerPicker';
import { dairyStatement } from '../payout/calls';
import { dairyStandaloneFarmerSave, filled } from './calls';
import { Held } from './held';
import { kes } from './looks';

/**
 * One text for name and phone, as the farmer can't be added without both.
 */
const NEED = 'Name and phone required';

/** Who brings milk, and how much this month. */
export function FarmersScreen() {
  const farmers = useLoad(dairyFarmers, undefined, { refused: 'Failed to load farmers' });
  return (
    <RecordList
      title="Farmers"
      load={farmers}
      section={() => `Farmers (${farmers.data?.length})`}
      empty="No farmers yet. Add the first one."
      search={{
        hint: 'Search by name, number, or phone',
        // The search looks through these three texts only; the route is shown in the row but isn't
        // searched.
        texts: one => [one.name, one.farmer_number, one.phone],
      }}
      row={({ id, name, route, phone, month_litres, status }) => ({
        key: id,
        title: name || String(id),
        lines: [join(route, phone)],
        right: month_litres === undefined ? undefined : `${month_litres}L`,
        rightTone: 'primary',
        pill: status ? { text: status } : undefined,
      })}
      add={{
        label: 'Add farmer',
        // Route and ID number are optional: filled removes them from the entry when they are
        // empty, so the call gets just the fields that hold something.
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
            call={dairyStandaloneFarmerSave}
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

/** What one farmer brought in a period, what came off it, and what is left. */
export function StatementScreen() {
  const farmers = useLoad(dairyFarmers);
  // The draft behind the picker and the period field. Editing it loads nothing by itself.
  const { entry, edit } = useDraft({ farmer_id: undefined as number | undefined, period: '' });
  // The farmer and period of the statement on the screen; undefined until the button is pressed
  // and again after each change.
  const [asked, ask] = useState<{ farmer_id: number; period: string }>();
  // The parameters are null while nothing was asked. An empty period is dropped by filled, so the
  // call then names the farmer alone.
  const statement = useLoad(dairyStatement, asked ? filled(asked) : null, {
    refused: 'Failed to load statement',
  });
  const { farmer_id } = entry;
  // Trimmed for the request and the heading, while the field keeps the text as typed. A period of
  // spaces thus counts as empty.
  const typed = entry.period.trim();
  /** Another farmer or period is another statement. */
  const change = (changes: Partial<typeof entry>) => {
    edit(changes);
    // Without this the old figures would stay under a newly picked farmer, and the button would
    // reload the old request instead of asking for the new one.
    ask(undefined);
  };
  // The first press sets what is asked; a further press with the same farmer and period finds it
  // set and reloads it. The button is disabled until a farmer is picked, and the handler checks
  // farmer_id again before asking.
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
        value={entry.period}
        onChange={period => change({ period })}
      />
      <Button
        icon="plus"
        label="Load statement"
        busyLabel="Loading…"
        busy={statement.waiting}
        disabled={!farmer_id}
        onPress={() =>
          asked ? statement.reload() : farmer_id && ask({ farmer_id, period: typed })
        }
      />
      <Held load={statement}>
        {({ farmer_name, period, route, deductions = {}, daily = [], ...sums }) => {
          // Missing sums count as 0, which also gives the subtraction below numbers to work with.
          const { total_litres = 0, gross_value = 0, total_deductions = 0 } = sums;
          // A net_paid in the answer wins, even when it is 0. Otherwise it is worked out: a gross
          // value of 12000 less deductions of 1500 leaves 10500.
          const { net_paid = cents(gross_value - total_deductions) } = sums;
          // The period shown is the one in the answer, then the one typed, and "current" when
          // there is neither. The whole heading is left out when the answer has no farmer name.
          return (
            <Opened>
              {farmer_name ? (
                <Tip
                  title={farmer_name}
                  body={join(`Period: ${period || typed || 'current'}`, route && `Route: ${route}`)}
                />
              ) : null}
              <StatGrid
                stats={[
                  { label: 'Total litres', value: `${total_litres}L`, tone: 'primary' },
                  { label: 'Gross value', value: kes(gross_value) },
                  {
                    label: 'Deductions',
                    value: kes(total_deductions),
                    tone: total_deductions > 0 ? 'warn' : 'dim',
                  },
                  { label: 'Net paid', value: kes(net_paid), tone: 'good' },
                ]}
              />
              <Lines
                label="Deductions"
                lines={Object.entries(deductions).map(([label, amount]) => ({
                  label,
                  value: kes(amount),
                  tone: 'warn',
                }))}
              />
              {daily.length ? (
                <Rows
                  label="Daily detail"
                  rows={daily.map(({ date, rate, band, litres }) => ({
                    title: formatDay(date),
                    lines: [join(rate && `Rate KES ${rate}/L`, band && bandName(band))],
                    right: `${litres}L`,
                    rightTone: 'primary',
                  }))}
                />
              ) : null}
            </Opened>
          );
        }}
      </Held>
    </Page>
  );
}
