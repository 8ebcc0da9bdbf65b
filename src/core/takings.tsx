/*
 * Shows what each app of the business collected on a chosen day, and loads the figures for the
 * date that the day stepper holds.
 */
import { Lines, Loaded, money, Page, today, useLoad, useStep } from '../kit';
import { getTakings } from './calls';

/** A day's money in all kinds of the business, one beside the other. */
export function TakingsScreen() {
  const [date, steps] = useStep('day', today(), today());
  const takings = useLoad(getTakings, { date });
  // A missing or null amount points to the app's own reports, while 0 is a real amount and is
  // shown as money.
  return (
    <Page title="All takings" line="What came in on one day, in each of your apps.">
      {steps}
      <Loaded load={takings}>
        {({ apps = [] }) => (
          <Lines
            lines={apps.map(({ name, collected }) => ({
              label: name,
              value: collected == null ? 'In its own reports' : money(collected),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}
