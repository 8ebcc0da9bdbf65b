/*
 * Shows the flocks and takes them from start to close. The dashboard, the flock list and the
 * economics list open the detail screen with an id, and that screen loads its own data. Starting
 * and closing are forms that add today's date to what was typed; closing borrows the flock chooser
 * of the daily records. The economics list also serves as the broiler profitability screen,
 * through a title and a filter passed as props.
 */
import { useState } from 'react';
import {
  choicesOf,
  EntryForm,
  FormCard,
  Link,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  Tip,
  today,
  useLoad,
} from '../../kit';
import {
  type Flock,
  poultryBirdTypes,
  poultryDashboard,
  poultryEconomics,
  poultryFlock,
  poultryFlockClose,
  poultryFlockCreate,
  poultryFlocks,
} from './calls';
import { FlockPage } from './daily';
import { badge, isBroiler, kilos, line, percent, toTheCent } from './looks';

/** How the farm does today. */
export function DashboardScreen({ go, link, me }: ScreenProps) {
  // Without alerts the tip gets no title and an empty body; two alerts become two lines under one
  // title. Counts that are missing from the answer are shown blank. The sales and owed tiles are
  // built only for someone with the 'day' right, since their fields belong to that right.
  return (
    <Page title="Dashboard">
      <Loaded load={useLoad(poultryDashboard)}>
        {({ alerts = [], flocks = [], ...farm }) => (
          <>
            <Tip
              tone="bad"
              title={alerts.length ? 'Alerts' : undefined}
              body={alerts.map(({ message }) => message).join('\n')}
            />
            <StatGrid
              stats={[
                {
                  label: 'Eggs Today',
                  value: farm.eggs_today ?? '',
                  sub: `${farm.trays_today ?? ''} trays`,
                  onPress: link('TodayLog'),
                },
                { label: 'Feed (kg)', value: kilos(farm.feed_today_kg) },
                { label: 'Dead Today', value: farm.mortality_today ?? '' },
              ]}
            />
            {may('day', me) ? (
              <StatGrid
                stats={[
                  {
                    label: 'Sales Today',
                    value: money(farm.sales_today),
                    onPress: () => go('TodaySales'),
                  },
                  {
                    label: 'Owed',
                    value: money(farm.owed_total),
                    tone: farm.owed_total ? 'bad' : undefined,
                    onPress: () => go('Owed'),
                  },
                ]}
              />
            ) : null}
            <Rows
              label="Active Flocks"
              rows={flocks.map(({ id, name, category, current_count, initial_count, house }) => ({
                key: id,
                title: name,
                lines: [line(`${current_count}/${initial_count} birds`, house)],
                pill: badge(category),
                // The detail screen takes its id as `flockId`, so this key has to be spelt alike
                // wherever that screen is opened.
                onPress: () => go('FlockDetail', { flockId: id }),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The badge names the category, except that 'Closed' takes its place on a closed flock. Any state
 * other than 'closed' leaves the category showing.
 */
export function FlocksScreen({ go }: ScreenProps) {
  // This is the request's parameter as well as the state of the link, so switching it changes what
  // is asked of the server. No row is filtered out here.
  const [include_closed, include] = useState(false);
  return (
    <RecordList
      title="Flocks"
      above={
        <Link
          label={include_closed ? 'Hide closed' : 'Show closed'}
          onPress={() => include(!include_closed)}
        />
      }
      load={useLoad(poultryFlocks, { include_closed })}
      rows={answer => answer.flocks}
      row={({ id, name, state, category, current_count, age_days, house }) => ({
        key: id,
        title: name,
        lines: [line(`${current_count} birds`, `Day ${age_days}`, house)],
        pill: badge(state === 'closed' ? 'Closed' : category),
        onPress: () => go('FlockDetail', { flockId: id }),
      })}
    />
  );
}

export function FlockDetailScreen({ flockId: flock_id }: { flockId: number }) {
  // The parameter is renamed to `flock_id` in the signature because that is the server's word for
  // it.
  const load = useLoad(poultryFlock, { flock_id });
  // Before the data is there, `flock` is an empty object and the title falls back to 'Flock',
  // which lets the page heading be drawn at once. Further down, layers get Hen-Day and broilers
  // get FCR; for another category both conditions are false and Mortality stands alone.
  const { name = 'Flock', category, house, state, ...flock } = load.data ?? {};
  // Computed on each render, so without data it holds "Day undefined (Week undefined)". The
  // `load.data` check on the page's line keeps that text off the screen; keep the check if you
  // move this.
  const age = `Day ${flock.age_days} (Week ${flock.age_weeks})`;
  return (
    <Page
      title={name}
      line={load.data && `${line(flock.bird_type, category, age)}\n${line(house, state)}`}
    >
      <Loaded load={load}>
        {() => (
          <>
            <StatGrid
              stats={[
                { label: 'Birds', value: flock.current_count ?? '' },
                { label: 'Eggs Today', value: flock.eggs_today ?? '' },
                { label: 'Feed (kg)', value: kilos(flock.feed_today_kg) },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Mortality', value: percent(flock.mortality_pct) },
                category === 'layer' && { label: 'Hen-Day', value: percent(flock.hen_day_pct) },
                category === 'broiler' && { label: 'FCR', value: flock.fcr ?? '' },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The bird type starts on the first one offered, or empty if there is none, in which case `need`
 * says where to add one. The date is taken inside `entry`, when the entry is put together, and not
 * when the screen opens. The closing message reads name and count from the entry, because the call
 * declares no answer: "Flock D created with 500 birds".
 */
export function StartFlockScreen() {
  return (
    <Page title="Start New Flock">
      <Loaded load={useLoad(poultryBirdTypes)}>
        {types => (
          <FormCard>
            <EntryForm
              fields={{
                name: {
                  label: 'Flock Name',
                  hint: 'e.g. Flock D - Layers',
                  need: 'What is the flock called?',
                },
                bird_type_id: {
                  label: 'Bird Type',
                  options: choicesOf(types),
                  start: types[0]?.id ?? '',
                  need: 'Add a bird type under "Bird Types" first',
                  stays: true,
                },
                initial_count: {
                  label: 'Initial Bird Count',
                  kind: 'whole',
                  hint: 'e.g. 500',
                  need: 'How many birds are there?',
                },
                house: { label: 'House/Location', hint: 'e.g. House 3' },
              }}
              call={poultryFlockCreate}
              entry={typed => ({ ...typed, placement_date: today() })}
              button="Start Flock"
              busyLabel="Creating..."
              refused="Failed"
              done={(_, { name, initial_count }) => [
                'Flock Started',
                `${name} created with ${initial_count} birds`,
              ]}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Asks for 'active' instead of ruling out 'closed', so a flock in some third state is not offered
 * for closing.
 */
const isActive = ({ state }: Flock) => state === 'active';

/**
 * The form holds the flock's id, so the question looks up the label among the same options and the
 * user confirms a name, not a number. If flock 7 is labelled "Flock B", it reads "Close Flock B
 * for good?". `back` is handed over as `onClose`.
 */
export const CloseFlockScreen = ({ back }: ScreenProps) => (
  <FlockPage title="Close Flock" only={isActive} none="No flock is active.">
    {flock => (
      <EntryForm
        fields={{
          flock_id: flock,
          reason: { label: 'Reason', options: ['cull', 'sold', 'disease'], start: 'cull' },
          notes: { label: 'Notes', hint: 'Optional notes' },
        }}
        call={poultryFlockClose}
        entry={typed => ({ ...typed, close_date: today() })}
        question={({ flock_id }) => [
          'Close Flock',
          `Close ${flock.options.find(({ value }) => value === flock_id)?.label} for good?`,
          'Close it',
        ]}
        button="Close Flock"
        danger
        busyLabel="Closing..."
        refused="Failed"
        done={() => ['Flock Closed', 'The flock has been closed.']}
        onClose={back}
      />
    )}
  </FlockPage>
);

interface EconomicsProps extends ScreenProps {
  title?: string;
  /**
   * Giving a filter does two things: it picks the rows and it also makes the screen load closed
   * flocks.
   */
  only?: (flock: Flock) => boolean;
}

/** What each flock costs so far, and whether it pays. A closed one keeps its result. */
export function FlockEconomicsScreen({ go, ...props }: EconomicsProps) {
  // The local `only` has a default and is always a function, so the load below tests `props.only`
  // to learn whether a filter was really given. In the rows, a hen-day figure goes before FCR: 82
  // shows "Hen-Day: 82", while 0 or a missing one lets the FCR show if there is one. A cost per
  // egg of 0 is left out like a missing one.
  const { title = 'Flock Economics', only = () => true } = props;
  return (
    <RecordList
      title={title}
      load={useLoad(poultryEconomics, props.only ? { include_closed: true } : {})}
      rows={list => list.filter(({ flock }) => only(flock))}
      empty="No flock data yet"
      row={({ flock, cost_per_egg, margin_pct, hen_day_pct, fcr, breakdown, total_eggs }) => ({
        key: flock.id,
        title: flock.name,
        pill: flock.state === 'closed' && badge('Closed'),
        lines: [
          line(
            cost_per_egg && `Cost/Egg: ${toTheCent(cost_per_egg)}`,
            hen_day_pct ? `Hen-Day: ${hen_day_pct}` : fcr && `FCR: ${fcr}`,
          ),
          breakdown && `Feed: ${money(breakdown.feed)} | Vaccine: ${money(breakdown.vaccine)}`,
          breakdown && `Total Cost: ${money(breakdown.total)} | Eggs: ${total_eggs}`,
        ],
        ...(margin_pct !== undefined && {
          right: `${margin_pct}%`,
          rightTone: signTone(margin_pct),
          under: 'Margin',
        }),
        // `flock` is the object that poultryEconomics attached to the figures, so this id comes
        // from the flock list.
        onPress: () => go('FlockDetail', { flockId: flock.id }),
      })}
    />
  );
}

/**
 * The title and filter follow the spread, so they win over props of the same name. Because a
 * filter is given, closed broiler flocks are listed with their final result.
 */
export const BatchProfitabilityScreen = (props: ScreenProps) => (
  <FlockEconomicsScreen {...props} title="Batch Profitability" only={isBroiler} />
);
