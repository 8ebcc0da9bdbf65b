import { useState } from 'react';
import { Choices, Lines, Loaded, Page, StatGrid, useLoad, wholeMoney } from '../../../kit';
import { type Period, readProfit } from './calls';

const PERIODS: { value: Period; label: string }[] = [
  { value: 'month', label: 'Month' },
  { value: 'quarter', label: 'Quarter' },
  { value: 'year', label: 'Year' },
];

/** What is left of the money that came in. */
export function Profit() {
  const [period, setPeriod] = useState<Period>('month');
  const profit = useLoad(readProfit, { period });
  return (
    <Page title="Profit">
      <Choices quiet label="Period" options={PERIODS} value={period} onChange={setPeriod} />
      <Loaded load={profit}>
        {({ revenue = 0, expenses = 0, rewash_cost, top_services = [] }) => {
          const net = revenue - expenses;
          const margin = revenue ? Math.round((net / revenue) * 100) : 0;
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Net profit',
                    value: wholeMoney(net),
                    sub: `${margin}% margin`,
                    tone: net < 0 ? 'bad' : 'good',
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Revenue', value: wholeMoney(revenue), tone: 'good' },
                  { label: 'Expenses', value: wholeMoney(expenses), tone: 'bad' },
                  { label: 'Rewash cost', value: wholeMoney(rewash_cost), tone: 'warn' },
                ]}
              />
              <Lines
                label="By service"
                lines={top_services.map(service => ({
                  label: service.name,
                  value: wholeMoney(service.revenue),
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
