/*
 * Holds the screens where a farm is set up: its rules, bird types, selling prices, feed, feed
 * programs and staff, with a checklist of what is still to be done. Settings, bird types, selling
 * prices and the checklist each load the same `poultrySetup` record and show a different part of
 * it. The lists hand `RecordList` a load, a way to pick the rows and a way to draw one; where
 * something can be added, an `EntryForm` sends it. The checklist judges each step from the loaded
 * record alone and links to the screen where the step is done.
 */
import {
  EntryForm,
  FormCard,
  join,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  words,
} from '../../kit';
import {
  poultryBirdTypeSave,
  poultryFeedBought,
  poultryFeeds,
  poultryPrograms,
  poultrySetup,
  poultrySetupSave,
  poultryStaff,
  type Setup,
} from './calls';
import { badge } from './looks';

export function SettingsScreen() {
  // Loaded out here because the page's line needs the business name while the form waits inside
  // `Loaded`; until there is data, `?.` leaves the line empty. Each field's `usual` stands in for
  // a rule that is empty or 0, so an hour of 0 is saved as 18, while a stored alert of 2.5% is
  // kept.
  const setup = useLoad(poultrySetup);
  return (
    <Page title="Business Settings" line={setup.data?.business_name}>
      <Loaded load={setup}>
        {record => (
          <FormCard>
            <EntryForm
              record={record}
              fields={{
                day_rollover_hour: { label: 'Day Rollover Hour (0-23)', kind: 'whole', usual: 18 },
                default_tray_size: { label: 'Tray Size (eggs)', kind: 'whole', usual: 30 },
                mortality_alert_pct: { label: 'Mortality Alert (%)', kind: 'quantity', usual: 5 },
                low_feed_alert_days: { label: 'Low Feed Alert (days)', kind: 'whole', usual: 3 },
                vaccine_reminder_days: {
                  label: 'Vaccine Reminder (days before)',
                  kind: 'whole',
                  usual: 2,
                },
              }}
              call={poultrySetupSave}
              button="Save Settings"
              done={() => ['Saved', 'Settings updated']}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

export function BirdTypesScreen() {
  const setup = useLoad(poultrySetup);
  return (
    <RecordList
      title="Bird Types"
      add={{
        label: '+ Add',
        // Asks for a name and a category only. A type without a breed is listed as "No breed
        // specified", and the `||` in the row treats an empty breed the same way.
        form: close => (
          <EntryForm
            button="Save"
            fields={{
              name: { label: 'Name', need: 'What is it called?' },
              category: { label: 'Category', options: ['layer', 'broiler'], start: 'layer' },
            }}
            call={poultryBirdTypeSave}
            onClose={close}
          />
        ),
      }}
      load={setup}
      rows={answer => answer.bird_types}
      empty="No bird types configured"
      row={({ id, name, category, breed }) => ({
        key: id,
        title: name,
        lines: [`${category} | ${breed || 'No breed specified'}`],
      })}
    />
  );
}

/**
 * The price is printed as it comes, without `money`, so 1480 reads "KSh 1480" with no thousands
 * comma.
 */
export const SellingPricesScreen = () => (
  <RecordList
    title="Selling Prices"
    load={useLoad(poultrySetup)}
    rows={answer => answer.selling_prices}
    empty="No prices configured"
    row={({ id, product_type, price, unit }) => ({
      key: id,
      title: words(product_type),
      lines: [`per ${unit}`],
      right: `KSh ${price}`,
    })}
  />
);

/**
 * Each step of a program becomes a line of its own, such as "Growers mash: 120g/bird/day". A
 * missing program defaults to an empty list, so both cases end in "No feed program set".
 */
export const FeedProgramsScreen = () => (
  <RecordList
    title="Feed Programs"
    load={useLoad(poultryPrograms)}
    rows={answer => answer.programs}
    empty="No feed programs"
    row={({ id, name, category, feed_program = [] }) => ({
      key: id,
      title: `${name} (${category})`,
      lines: feed_program.length
        ? feed_program.map(one => `${one.feed_type}: ${one.grams_per_bird}g/bird/day`)
        : ['No feed program set'],
    })}
  />
);

/** What the birds can be fed with. */
export function FeedInventoryScreen() {
  // Serves a new feed and a further purchase alike. Without `feed` the name is asked for and no id
  // is given. With one, such as id 7 "Growers mash", the name field is left out and `entry` puts
  // the known name back, so 50 kg for 2500 goes out as that name, 50 and 2500.
  const form = (onClose: () => void, feed?: { id: number; name: string }) => (
    <EntryForm
      button="Save"
      id={feed?.id}
      fields={{
        name: { label: 'Feed', need: 'What is it called?', when: !feed },
        quantity_kg: { label: 'Quantity (kg)', kind: 'quantity', need: 'How much was bought?' },
        amount: { label: 'Paid for it (KSh)', kind: 'amount', need: 'What did it cost?' },
      }}
      call={poultryFeedBought}
      entry={({ name = feed?.name ?? '', ...typed }) => ({ name, ...typed })}
      done={(_, { name, quantity_kg, amount }) => [
        'Saved',
        join(`${quantity_kg} kg ${name}`, money(amount)),
      ]}
      onClose={onClose}
    />
  );
  // `add` passes just the closing function, whereas `open` gives the feed first, so the arguments
  // are swapped to suit `form`.
  return (
    <RecordList
      title="Feed Inventory"
      add={{ label: '+ New feed', form }}
      load={useLoad(poultryFeeds)}
      rows={answer => answer.feeds}
      empty="No feed yet"
      row={({ id, name }) => ({ key: id, title: name })}
      openLabel="Bought"
      open={(feed, close) => form(close, feed)}
    />
  );
}

/** What a new farm has to tell, whether it did, and where. */
const STEPS: [label: string, screen: string, isDone: (setup: Partial<Setup>) => unknown][] = [
  ['Business profile set', 'Setup', ({ business_name }) => business_name],
  ['Bird types configured', 'BirdTypes', ({ bird_types }) => bird_types?.length],
  ['Feed types with prices', 'FeedInventory', ({ feed_types }) => feed_types?.length],
  ['Selling prices set', 'SellingPrices', ({ selling_prices }) => selling_prices?.length],
  ['At least one flock started', 'StartFlock', ({ flock_count }) => flock_count],
  ['Vaccination schedule reviewed', 'Vaccines', ({ vaccine_count }) => vaccine_count],
  ['Staff added', 'staff', ({ staff_count = 0 }) => staff_count > 1],
  ['First egg collection recorded', 'RecordEggs', ({ egg_count }) => egg_count],
];

/**
 * Draws the steps in the order of `STEPS`, where the screen named in each row is the key given to
 * `link`.
 */
export const SetupProgressScreen = ({ link }: ScreenProps) => (
  <Page title="Setup Progress">
    <Loaded load={useLoad(poultrySetup)}>
      {setup => {
        // A step is done when its check gives something truthy: an absent field, an empty list and
        // a count of 0 all leave it open. Staff needs more than one, so a count of 1 is not
        // enough. With three steps done the figure reads "3/8 complete".
        const done = STEPS.filter(([, , isDone]) => isDone(setup)).length;
        return (
          <>
            <StatGrid stats={[{ label: 'Steps', value: `${done}/${STEPS.length} complete` }]} />
            <Rows
              rows={STEPS.map(([label, screen, isDone]) => ({
                title: `${isDone(setup) ? '✅' : '⬜'} ${label}`,
                tint: isDone(setup) ? 'good' : undefined,
                onPress: link(screen),
              }))}
            />
          </>
        );
      }}
    </Loaded>
  </Page>
);

/** Who looks after which flocks. */
export const StaffListScreen = () => (
  <RecordList
    title="Staff & Roles"
    load={useLoad(poultryStaff)}
    rows={answer => answer.staff}
    empty="No staff added yet"
    row={({ id, name, role, assigned_flocks = [] }) => ({
      key: id,
      title: name,
      lines: [assigned_flocks.length ? `Flocks: ${assigned_flocks.join(', ')}` : undefined],
      pill: badge(role),
    })}
  />
);
