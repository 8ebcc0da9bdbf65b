/*
 * Provides the forms for what happens to a flock during the day and the log in which the entries
 * are read back. FlockPage loads the flocks, keeps those that fit and hands a ready flock field to
 * a render function. The record screens add their own fields, the call that saves them and the
 * message shown afterwards. The flock that came first is held in state, so a later load cannot
 * quietly move entries to another flock. Both log screens draw the same list, one of them narrowed
 * to a person.
 */
import { type ReactNode, useState } from 'react';
import {
  type Choice,
  choicesOf,
  EntryForm,
  FormCard,
  Loaded,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  useLoad,
  words,
} from '../../kit';
import {
  CAUSES,
  type Flock,
  type LogEntry,
  poultryEggs,
  poultryFeed,
  poultryFeeds,
  poultryFlocks,
  poultryLog,
  poultryMedication,
  poultryMortality,
  poultryWeight,
} from './calls';
import { badge, isBroiler, whole } from './looks';

interface FlockField {
  label: string;
  options: Choice<number>[];
  /**
   * An empty string stands for "nothing chosen"; the field then depends on `need` to ask for a
   * flock.
   */
  start: number | '';
  need: string;
  /**
   * The literal type is the reason for `as const` on the object in FlockPage: without it, `stays`
   * would widen to boolean and no longer fit.
   */
  stays: true;
}

interface FlockPageProps {
  title: string;
  /** Which flocks it can be about. */
  only?: (flock: Flock) => boolean;
  none?: string;
  /**
   * Called only when at least one flock fits, so a form never receives an empty `options` list.
   */
  children: (flock: FlockField) => ReactNode;
}

/** Records something about one flock, which is chosen for the next entry too. */
export function FlockPage({
  title,
  only = () => true,
  none = 'No flock yet. Start one first.',
  children,
}: FlockPageProps) {
  // `only` is not part of the request: it filters the answer here, which lets one call serve the
  // pages for broilers, for active flocks and for all.
  const flocks = useLoad(poultryFlocks, {});
  const options = choicesOf((flocks.data?.flocks ?? []).filter(only));
  const [first, setFirst] = useState<number>();
  // React allows a component to set its own state while rendering if a condition ends it, and here
  // `first` being set does so. That relies on flock ids other than 0, which would count as unset.
  // With flocks 3 and 7, `first` becomes 3 and stays 3. Should a later load bring just 7, no
  // option matches and the field starts empty.
  if (!first && options[0]) setFirst(options[0].value);
  return (
    <Page title={title}>
      <Loaded load={flocks}>
        {() => {
          if (!options.length) return <Note>{none}</Note>;
          const flock = {
            label: 'Flock',
            options,
            // It may have been closed since, and the next one never takes its place by itself.
            start: options.find(({ value }) => value === first)?.value ?? '',
            need: 'Choose the flock',
            stays: true,
          } as const;
          return <FormCard>{children(flock)}</FormCard>;
        }}
      </Loaded>
    </Page>
  );
}

/**
 * A day without eggs is a real entry, hence `zero` on the total, while an empty broken field
 * counts as 0. The message uses the answer, not the typed numbers: 340, 11 and 10 read "340 good
 * eggs = 11 trays + 10 loose".
 */
export const RecordEggsScreen = () => (
  <FlockPage title="Record Egg Collection">
    {flock => (
      <EntryForm
        button="Save"
        fields={{
          flock_id: flock,
          total_eggs: {
            label: 'Total Eggs',
            kind: 'whole',
            hint: 'e.g. 344',
            need: 'How many eggs were collected?',
            zero: true,
          },
          broken_eggs: { label: 'Broken Eggs', kind: 'whole', hint: '0', ifEmpty: 0 },
        }}
        call={poultryEggs}
        done={({ good_eggs, trays, loose }) => [
          'Saved',
          `${good_eggs} good eggs = ${trays} trays + ${loose} loose`,
        ]}
      />
    )}
  </FlockPage>
);

export function RecordFeedScreen() {
  // Loaded here and not in the render function below, because hooks have to run in the component
  // itself and in the same order on each render.
  const feeds = useLoad(poultryFeeds);
  return (
    <FlockPage title="Record Feed Given">
      {flock => (
        <Loaded load={feeds}>
          {({ feeds = [] }) => (
            <EntryForm
              button="Save"
              fields={{
                flock_id: flock,
                feed_type_id: {
                  label: 'Feed Type',
                  options: choicesOf(feeds),
                  start: feeds[0]?.id ?? '',
                  need: 'Add a feed under "Feed Inventory" first',
                  stays: true,
                },
                quantity_kg: {
                  label: 'Quantity (kg)',
                  kind: 'quantity',
                  hint: 'e.g. 48.3',
                  need: 'How much feed was given?',
                },
              }}
              call={poultryFeed}
              done={({ cost }) => ['Saved', `Feed recorded. Cost: ${whole(cost)}`]}
            />
          )}
        </Loaded>
      )}
    </FlockPage>
  );
}

/**
 * The cause starts on 'unknown' and stays for the next entry, while the notes carry no `need`.
 * Birds remaining and the percentage come from the answer, so they are not worked out from a count
 * loaded earlier.
 */
export const RecordMortalityScreen = () => (
  <FlockPage title="Record Mortality">
    {flock => (
      <EntryForm
        button="Save"
        fields={{
          flock_id: flock,
          count: {
            label: 'Dead Birds',
            kind: 'whole',
            hint: 'e.g. 2',
            need: 'How many birds died?',
          },
          cause: {
            label: 'Cause',
            options: CAUSES.map(value => ({ value, label: words(value) })),
            start: 'unknown',
            stays: true,
          },
          notes: { label: 'Notes', hint: 'Optional notes' },
        }}
        call={poultryMortality}
        done={({ current_count, cumulative_mortality_pct }) => [
          'Recorded',
          `${current_count} birds remaining (${cumulative_mortality_pct}% mortality)`,
        ]}
      />
    )}
  </FlockPage>
);

/**
 * The form asks for the combined weight of the sample, not for one bird, and shows the average
 * that the server returns. With the numbers of the hints, 11000 g over 10 birds is an average of
 * 1100 g.
 */
export const RecordWeightScreen = () => (
  <FlockPage title="Record Broiler Weight" only={isBroiler} none="No broilers to weigh.">
    {flock => (
      <EntryForm
        button="Save"
        fields={{
          flock_id: flock,
          sample_count: {
            label: 'Sample Count',
            kind: 'whole',
            hint: 'e.g. 10',
            need: 'How many birds were weighed?',
          },
          total_weight_g: {
            label: 'Total Weight (grams)',
            kind: 'whole',
            hint: 'e.g. 11000',
            need: 'What do they weigh together?',
          },
        }}
        call={poultryWeight}
        done={({ average_weight_g }) => ['Recorded', `Average weight: ${average_weight_g}g`]}
      />
    )}
  </FlockPage>
);

/**
 * Only the name of the medication has a `need`; dosage and reason carry hints alone. The call
 * declares no answer type, so the message is a fixed text.
 */
export const RecordMedicationScreen = () => (
  <FlockPage title="Record Medication">
    {flock => (
      <EntryForm
        button="Save"
        fields={{
          flock_id: flock,
          medication: {
            label: 'Medication Name',
            hint: 'e.g. Tetracycline',
            need: 'What was given?',
          },
          dosage: { label: 'Dosage', hint: 'e.g. 5ml per litre' },
          reason: { label: 'Reason', hint: 'e.g. Respiratory infection' },
        }}
        call={poultryMedication}
        done={() => ['Saved', 'Medication recorded']}
      />
    )}
  </FlockPage>
);

/**
 * The keys have to equal the `type` values of the log. Each function reads the optional fields of
 * its own kind without a check, so an entry filed under the wrong kind would print "undefined".
 */
const DETAILS: Record<string, (entry: LogEntry) => string> = {
  eggs: ({ good_eggs, broken_eggs }) => `${good_eggs} eggs (${broken_eggs} broken)`,
  // `whole` takes a missing cost as 0, so that part then reads "KSh 0".
  feed: ({ quantity_kg, feed_type, cost }) => `${quantity_kg}kg ${feed_type} (${whole(cost)})`,
  mortality: ({ count, cause }) => `${count} dead (${words(cause)})`,
  weight: ({ sample_count, average_weight_g }) => `${sample_count} birds, avg ${average_weight_g}g`,
};

interface LogProps {
  title: string;
  empty: string;
  /** Whose entries; all without it. */
  by?: string;
}

/**
 * The name filter works on the loaded entries and compares exactly, including upper and lower
 * case. If the answer has no `entries`, the rows are undefined and not an empty list.
 */
const Log = ({ title, empty, by }: LogProps) => (
  <RecordList
    title={title}
    line={({ date = '' }) => date}
    load={useLoad(poultryLog)}
    rows={({ entries }) => entries?.filter(({ recorder }) => !by || recorder === by)}
    empty={empty}
    row={entry => {
      // A type that DETAILS does not know gives undefined. The flock's name then becomes the
      // title; otherwise it stands above the detail, as in "Flock A" over "340 eggs (4 broken)".
      const detail = DETAILS[entry.type]?.(entry);
      return {
        over: detail && entry.flock,
        title: detail ?? entry.flock,
        lines: [entry.recorder && `by ${entry.recorder}`],
        pill: badge(entry.type),
      };
    }}
  />
);

export const TodayLogScreen = () => <Log title="Today's Log" empty="No entries yet today" />;

/**
 * Makes the same request as today's log; the narrowing to the signed-in name happens in Log, after
 * loading.
 */
export const WorkLogScreen = ({ me }: ScreenProps) => (
  <Log title="My Work Log" empty="Nothing stands under your name today" by={me?.name} />
);
