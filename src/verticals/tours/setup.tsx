/*
 * Shows how the business is set up, for reading only: nothing here edits or sends anything. Three
 * screens are lists of lines over the same configuration, drawn by ConfigPage, which loads it and
 * hands it to their lines function. The others list services, staff and the steps of the set-up,
 * each from its own call.
 */
import { type Line, Lines, Loaded, Page, RecordList, Rows, useLoad } from '../../kit';
import { type Config, toursConfig, toursDriverUse, toursServices, toursSetup } from './calls';
import { bar, quote } from './looks';

/** A page that shows how the business is set up, line by line. */
function ConfigPage({ title, lines }: { title: string; lines: (config: Config) => Line[] }) {
  // lines is called inside Loaded with the answer, so the functions below need not handle a
  // configuration that is absent as a whole, just single fields without a value.
  const config = useLoad(toursConfig);
  return (
    <Page title={title}>
      <Loaded load={config}>{answer => <Lines lines={lines(answer)} />}</Loaded>
    </Page>
  );
}

/**
 * The fallbacks use ||, so an empty text is replaced as well as a missing one. They are for
 * display and are not written back.
 */
export const BusinessProfileScreen = () => (
  <ConfigPage
    title="Business Profile"
    lines={config => [
      { label: 'Business Name', value: config.business_name || '-' },
      { label: 'City', value: config.city || '-' },
      { label: 'Currency', value: config.default_currency || 'KSh' },
      { label: 'Receipt Header', value: config.receipt_header || '-' },
    ]}
  />
);

/**
 * Where the configuration has no value, the line shows the fallback: no overdue_hours reads '24h'.
 * A rollover hour of 6 reads '6:00'.
 */
export const TripRulesScreen = () => (
  <ConfigPage
    title="Trip Rules"
    lines={config => [
      { label: 'Deposit %', value: `${config.deposit_pct || 50}%` },
      { label: 'Overdue Threshold', value: `${config.overdue_hours || 24}h` },
      { label: 'Agent Commission', value: `${config.commission_rate || 10}%` },
      { label: 'Day Rollover', value: `${config.day_rollover_hour || 0}:00` },
    ]}
  />
);

/**
 * Repeats three rules of the Trip Rules page under other labels. The fallbacks 50, 24 and 10 are
 * written out in both places, so change them together or the two pages will disagree.
 */
export const BusinessSettingsScreen = () => (
  <ConfigPage
    title="Business Settings"
    lines={config => [
      { label: 'Default Currency', value: config.default_currency || 'KSh' },
      { label: 'Deposit %', value: `${config.deposit_pct || 50}%` },
      { label: 'Overdue Return Hours', value: `${config.overdue_hours || 24}h` },
      { label: 'Agent Commission %', value: `${config.commission_rate || 10}%` },
    ]}
  />
);

/**
 * quote reads the fields currency and quoted, so the price is handed over under that second name.
 * The currency is the service's own and stands in front of the price.
 */
export const ServicesAndPricesScreen = () => (
  <RecordList
    title="Services & Prices"
    load={useLoad(toursServices)}
    rows={answer => answer.services}
    row={({ id, name, category, duration, description, currency = '', price = 0 }) => ({
      key: id,
      title: name,
      lines: [bar(category, `${duration}d`, description || '-')],
      right: quote({ currency, quoted: price }),
    })}
  />
);

/**
 * The rows are the drivers of toursDriverUse, with the number of their trips.
 */
export const StaffAndRolesScreen = () => (
  <RecordList
    title="Staff & Roles"
    load={useLoad(toursDriverUse)}
    rows={answer => answer.drivers}
    empty="No staff found"
    row={({ id, name, trips }) => ({ key: id, title: name, lines: [`${trips} trips assigned`] })}
  />
);

/** What is still to be set up before the first trip. */
export function SetupProgressScreen() {
  // The answer maps the name of a step to whether it is done. Three true values out of five give
  // '3/5 Complete', and the rows keep the order of the map. A new step therefore appears here
  // without a change.
  const setup = useLoad(toursSetup);
  return (
    <Page title="Setup Progress">
      <Loaded load={setup}>
        {steps => (
          <Rows
            label={`${Object.values(steps).filter(Boolean).length}/${Object.keys(steps).length} Complete`}
            rows={Object.entries(steps).map(([step, done]) => ({
              title: `${done ? '✅' : '⬜'} ${step}`,
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}
