/*
 * Draws up the profit, the owner's statement and the statement of one tenant. Profit loads by
 * itself for the chosen period; the other two go through `useOnDemand`, which holds the report
 * back until the button is pressed. There the fields give the typed values, these become the
 * parameters of the call, or null while something is lacking, and the answer is drawn by
 * `Statement`. Changing a field after that takes the report away until it is asked for again.
 */
import { useState } from 'react';
import type { Call } from '../../api/call';
import {
  Button,
  choicesOf,
  FormCard,
  formatAmount,
  Lines,
  Loaded,
  LoadFailure,
  Note,
  Opened,
  owedTone,
  Page,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  signTone,
  useFields,
  useLoad,
  usePeriod,
  words,
} from '../../kit';
import {
  landlordOwnerStatement,
  landlordProfit,
  landlordProperties,
  landlordStatement,
  landlordTenants,
  type StatementLine,
} from './calls';

/** What came in, what went out, and what is left. */
export function ProfitScreen() {
  // The chips set the period, and the period is a parameter of the load below, so choosing another
  // one asks for other figures.
  const [period, chips] = usePeriod('month', 'quarter', 'year');
  const profit = useLoad(landlordProfit, { period });
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={profit}>
        {({ income, expenses_total, net, lines = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Income', value: formatAmount(income), tone: 'good' },
                { label: 'Expenses', value: formatAmount(expenses_total), tone: 'bad' },
              ]}
            />
            <Lines
              label="Breakdown"
              lines={lines.map(({ label, amount = 0 }) => ({
                label: words(label),
                value: formatAmount(amount),
                tone: amount < 0 ? 'bad' : undefined,
              }))}
            />
            <StatGrid
              stats={[{ label: 'Net profit', value: formatAmount(net), tone: signTone(net) }]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * A report that is drawn up when somebody asks for it, and again when they ask again. Once something else is
 * chosen, it is gone: nobody reads the figures of one house under the name of another.
 */
function useOnDemand<P, A>(call: Call<P, A>, chosen: P | null, isAskedFor = false) {
  // The choice is a new object at every render, so it is compared as text; by identity it would
  // never match what was asked for. Parameters that are undefined drop out of the text.
  const key = JSON.stringify(chosen);
  // Holds the choice for which the report was last asked. The starting value counts only at the
  // first render, so a later change of `isAskedFor` has no effect.
  const [asked, ask] = useState(isAskedFor ? key : '');
  // Passes the choice on only while it is the one that was asked for. Ask for June and then pick
  // July, and null goes in; go back to June, and it matches again without another press.
  const report = useLoad(call, asked === key ? chosen : null);
  const button = {
    busyLabel: 'Loading...',
    busy: report.waiting,
    disabled: !chosen,
    // Asking again for the same choice would leave the state as it was and change nothing, hence
    // the reload. Another choice is stored, and the next render passes it to the load.
    onPress: () => (asked === key ? report.reload() : ask(key)),
  };
  return { report, button };
}

interface StatementProps {
  label?: string;
  lines?: StatementLine[];
  /**
   * The closing line: its label, its amount and its tone. The tone is left to the caller because a
   * net income and a debt are coloured by different rules.
   */
  end: [string, number | undefined, string];
}

/** Days and amounts, and the figure that they come to. */
function Statement(props: StatementProps) {
  // The lines are keyed by position and the closing one by a word, so it cannot clash with them.
  const [label, value, tone] = props.end;
  return (
    <Lines
      label={props.label}
      lines={[
        ...(props.lines ?? []).map(({ date, description, amount = 0 }, i) => ({
          key: i,
          label: words(description),
          note: date,
          value: formatAmount(amount),
          tone: signTone(amount),
        })),
        { key: 'end', label, value: formatAmount(value), tone, strong: true },
      ]}
    />
  );
}

/**
 * Shared by both statements, so that `typed.from` and `typed.to` mean the same in each.
 */
const DAYS = {
  from: { label: 'From date', kind: 'day' },
  to: { label: 'To date', kind: 'day' },
} as const;

/** What the owner earned, for any days, with all of it or one property. */
export function ReportScreen() {
  const properties = useLoad(landlordProperties);
  // "All" has the value 0, which the call below turns into undefined, so that no property is
  // named. It stands ahead of the loaded choices and does not depend on them.
  const { fields, typed, isReadable } = useFields({
    ...DAYS,
    property: {
      label: 'Property',
      options: [{ value: 0, label: 'All' }, ...choicesOf(properties.data)],
      start: 0,
    },
  });
  // Fields that cannot be read give null, which also disables the button.
  const { report, button } = useOnDemand(
    landlordOwnerStatement,
    isReadable
      ? { from_date: typed.from, to_date: typed.to, property_id: typed.property || undefined }
      : null,
  );
  return (
    <Page title="Owner Statement" line="Income, expenses, and net for any period">
      <FormCard>
        <SectionLabel>Generate statement</SectionLabel>
        <LoadFailure load={properties} />
        {fields}
        <Button label="Generate" {...button} />
      </FormCard>
      <Loaded load={report}>
        {({ owner_name, period, total_income, total_expenses, lines, net_income }) => (
          <Opened>
            <SectionLabel>{owner_name || 'Owner Statement'}</SectionLabel>
            {period ? <Note>{period}</Note> : null}
            <StatGrid
              stats={[
                { label: 'Income', value: formatAmount(total_income), tone: 'good' },
                { label: 'Expenses', value: formatAmount(total_expenses), tone: 'bad' },
              ]}
            />
            <Statement
              label={lines?.length ? 'Transactions' : undefined}
              lines={lines}
              end={['Net income', net_income, signTone(net_income)]}
            />
          </Opened>
        )}
      </Loaded>
    </Page>
  );
}

/** What one tenant was billed and has paid. Opened for a tenant, it shows that at once. */
export function StatementsScreen({ tenant_id }: ScreenProps & { tenant_id?: number }) {
  const tenants = useLoad(landlordTenants);
  // The days are optional in the sense that only the tenant is tested for below; `start` selects
  // the tenant for whom the screen was opened, if there is one.
  const { fields, typed, isReadable } = useFields(
    {
      tenant: {
        label: 'Tenant',
        options: choicesOf(tenants.data, ({ unit }) => unit),
        start: tenant_id ?? '',
      },
      ...DAYS,
    },
    {},
    tenant_id,
  );
  const { tenant, from, to } = typed;
  // Without a tenant there is nothing to ask, so the choice is null. Opened with tenant 7, the
  // first render already counts as asked for, and the statement loads without a press; picking
  // another tenant then needs the button.
  const { report, button } = useOnDemand(
    landlordStatement,
    tenant && isReadable ? { tenant_id: tenant, from_date: from, to_date: to } : null,
    Boolean(tenant_id),
  );
  return (
    <Page title="Tenant Statement" line="Select a tenant to generate their statement">
      <FormCard>
        <Loaded load={tenants}>{() => fields}</Loaded>
        <Button label="Generate statement" {...button} />
      </FormCard>
      <Loaded load={report}>
        {({ tenant_name, period, lines = [], closing_balance = 0 }) => (
          <Opened>
            <SectionLabel>{tenant_name}</SectionLabel>
            {period ? <Note>{period}</Note> : null}
            {lines.length ? null : <Note>No transactions in period</Note>}
            <Statement
              lines={lines}
              end={['Balance', closing_balance, owedTone(closing_balance)]}
            />
          </Opened>
        )}
      </Loaded>
    </Page>
  );
}
