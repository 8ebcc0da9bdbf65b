import {
  choicesOf,
  EntryForm,
  FormCard,
  Loaded,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Feed,
  type Price,
  poultryBirdTypeSave,
  poultryFeedBought,
  poultryFeeds,
  poultryFlocks,
  poultryPriceSave,
  poultryPrograms,
  poultrySetup,
  poultrySetupSave,
  poultryStaff,
  poultryVaccineDone,
  poultryVaccineSave,
  type Setup,
} from './calls';
import { kilos, PRODUCTS, toTheCent, words } from './looks';

/** A number that the farm can't do without. */
const rule = (label: string, usual: number) =>
  ({ label, kind: 'whole', start: usual, ifEmpty: usual }) as const;

export function Settings() {
  const setup = useLoad(poultrySetup);
  return (
    <Page title="Business Settings" line={setup.data?.business_name}>
      <Loaded load={setup}>
        {record => (
          <FormCard>
            <EntryForm
              record={record}
              fields={{
                day_rollover_hour: rule('Day Rollover Hour (0-23)', 18),
                default_tray_size: { ...rule('Tray Size (eggs)', 30), zero: false },
                mortality_alert_pct: { ...rule('Mortality Alert (%)', 5), kind: 'quantity' },
                low_feed_alert_days: rule('Low Feed Alert (days)', 3),
                vaccine_reminder_days: rule('Vaccine Reminder (days before)', 2),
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

export function BirdTypes() {
  const setup = useLoad(poultrySetup);
  return (
    <RecordList
      title="Bird Types"
      add={{
        label: '+ Add',
        form: close => (
          <EntryForm
            button="Save"
            fields={{
              name: { label: 'Name', need: 'What is it called?' },
              category: { label: 'Category', options: ['layer', 'broiler'], start: 'layer' },
              breed: { label: 'Breed' },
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

export function SellingPrices() {
  const setup = useLoad(poultrySetup);
  const form = (onClose: () => void, price?: Price) => (
    <EntryForm
      button="Save"
      record={price}
      fields={{
        product_type: { label: 'Product', options: PRODUCTS, start: 'eggs' },
        price: { label: 'Price (KSh)', kind: 'amount', need: 'Enter the price' },
      }}
      call={poultryPriceSave}
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title="Selling Prices"
      add={{ label: '+ Add', form }}
      load={setup}
      rows={answer => answer.selling_prices}
      empty="No prices configured"
      row={({ id, product_type, price, unit }) => ({
        key: id,
        title: words(product_type),
        lines: [`per ${unit}`],
        right: `KSh ${price}`,
      })}
      open={(price, close) => form(close, price)}
    />
  );
}

export const FeedPrograms = () => (
  <RecordList
    title="Feed Programs"
    load={useLoad(poultryPrograms)}
    rows={({ programs, bird_types }) => programs ?? bird_types}
    empty="No feed programs"
    row={({ id, name, category, feed_program, feeds }) => {
      const rations = feed_program ?? feeds ?? [];
      return {
        key: id,
        title: `${name} (${category})`,
        lines: rations.length
          ? rations.map(
              one =>
                `${one.feed_type ?? one.name}: ${one.grams_per_bird ?? one.quantity}g/bird/day`,
            )
          : ['No feed program set'],
      };
    }}
  />
);

export const FeedPrices = () => (
  <RecordList
    title="Feed Prices"
    line="What was paid last"
    load={useLoad(poultryFeeds)}
    rows={answer => answer.feeds}
    empty="No feed yet"
    row={({ id, name, price_per_kg }) => ({
      key: id,
      title: name,
      right: toTheCent(price_per_kg),
      under: 'per kg',
    })}
  />
);

/** What is in the store. What is bought is an expense too. */
export function FeedInventory() {
  const feeds = useLoad(poultryFeeds);
  const form = (onClose: () => void, feed?: Feed) => (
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
      done={() => ['Saved', 'It stands among the expenses too']}
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title="Feed Inventory"
      add={{ label: '+ New feed', form }}
      load={feeds}
      rows={answer => answer.feeds}
      empty="No feed yet"
      row={({ id, name, stock_kg, days_left }) => ({
        key: id,
        title: name,
        lines: [
          days_left === undefined ? 'None given this week' : `Lasts ${plural(days_left, 'day')}`,
        ],
        right: `${kilos(stock_kg)} kg`,
      })}
      openLabel="Bought"
      open={(feed, close) => form(close, feed)}
    />
  );
}

export function Vaccines() {
  const setup = useLoad(poultrySetup);
  const flocks = useLoad(poultryFlocks, {});
  const given = useSave(poultryVaccineDone);
  return (
    <RecordList
      title="Vaccination Schedule"
      add={{
        label: '+ Add',
        form: close => (
          <Loaded load={flocks}>
            {({ flocks }) => (
              <EntryForm
                button="Save"
                fields={{
                  flock_id: {
                    label: 'Flock',
                    options: choicesOf(flocks),
                    need: 'Which flock is it for?',
                  },
                  vaccine: { label: 'Vaccine', need: 'Which vaccine is it?' },
                  due: { label: 'Day', kind: 'day', need: 'When is it due?' },
                }}
                call={poultryVaccineSave}
                onClose={close}
              />
            )}
          </Loaded>
        ),
      }}
      load={setup}
      rows={answer => answer.vaccines}
      empty="Nothing is due"
      row={({ id, flock, vaccine, due, done }) => ({
        key: id,
        over: flock,
        title: vaccine,
        right: due,
        faint: done,
        pill: done ? { text: 'Given', ink: 'good' } : undefined,
        actions: done
          ? []
          : [
              {
                label: 'Given',
                ...given.button({ id }, id, [`${vaccine} given?`, `${flock}, due ${due}`, 'Given']),
              },
            ],
      })}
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

export const SetupProgress = ({ link }: ScreenProps) => (
  <Page title="Setup Progress">
    <Loaded load={useLoad(poultrySetup)}>
      {setup => {
        const done = STEPS.filter(([, , isDone]) => isDone(setup)).length;
        return (
          <>
            <StatGrid stats={[{ label: 'Steps', value: `${done}/${STEPS.length} complete` }]} />
            <Rows
              rows={STEPS.map(([label, screen, isDone]) => ({
                title: `${isDone(setup) ? '✅' : '⬜'} ${label}`,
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
export const FlockKeepers = () => (
  <RecordList
    title="Flock Keepers"
    load={useLoad(poultryStaff)}
    rows={answer => answer.staff}
    empty="No staff added yet"
    row={({ id, name, role, assigned_flocks = [] }) => ({
      key: id,
      title: name,
      lines: [assigned_flocks.length ? `Flocks: ${assigned_flocks.join(', ')}` : undefined],
      pill: { text: role },
    })}
  />
);
