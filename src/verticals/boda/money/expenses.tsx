/*
 * Records a running cost for one bike or the whole fleet and lists recent ones. The draft keeps
 * what was typed as text; on each render it is read into an amount and a date, and only when all
 * parts are valid is an expense built and handed to the save button. One load brings both the
 * bikes to choose from and the recent expenses.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  join,
  Loaded,
  Page,
  Picker,
  Rows,
  readAmount,
  readDay,
  type ScreenProps,
  said,
  titled,
  today,
  useDraft,
  useLoad,
  useSave,
  visible,
  wholeMoney,
} from '../../../kit';
import { bodaExpenses, bodaSaveExpense, CATEGORIES, type Category } from './calls';

/** Stands for "no bike": the whole fleet needs it. */
const FLEET = 0;

/** Writes down a running cost, for one bike or for the fleet. */
export function ExpenseScreen({ me }: ScreenProps) {
  const load = useLoad(bodaExpenses);
  // The draft starts with today's date and the whole fleet, so a category and an amount are enough
  // to save.
  const { entry, bind, form } = useDraft(
    {
      category: undefined as Category | undefined,
      amount: '',
      date: today(),
      bike: FLEET as number | undefined,
      notes: '',
    },
    { about: false },
  );
  // Found for its plate in the confirmation only. It is undefined for the whole fleet and also
  // while the list is not loaded.
  const bike = load.data?.bikes?.find(({ id }) => id === entry.bike);
  const save = useSave(bodaSaveExpense, {
    form,
    done: (_, { category, amount, bike_id }) => {
      // Goes by the bike_id that was sent and not by whether the bike was found, so a bike's
      // expense is not announced as fleet-wide when the list is missing.
      const what = bike_id ? bike?.plate : 'Fleet-wide';
      said(CATEGORIES[category], join(wholeMoney(amount), what, 'Recorded'));
    },
  });
  const amount = readAmount(entry.amount);
  const date = readDay(entry.date);
  const { category } = entry;
  const recent = visible(load.data?.recent, me);
  // Leaves the date out, because this also decides the button's label: with a bad date the label
  // still shows the amount, but the expense below stays falsy. An amount of 0 is not accepted.
  const isReady = category && isValid(amount) && amount > 0;
  // FLEET is 0, so || turns it into the null that the server is sent for no bike; an id such as 7
  // passes through. The date check also narrows the type for the object.
  const expense = isReady &&
    isValid(date) && {
      category,
      amount,
      // Also while the list has not come again.
      bike_id: entry.bike || null,
      date,
      notes: entry.notes.trim(),
    };
  // Loaded wraps the bike picker alone, so category, amount and date can be filled in, and a
  // fleet-wide cost saved, even if the bikes do not load. The recent list has its own check and is
  // left out when empty.
  return (
    <Page
      title="Record expense"
      line="Select category, enter amount, optionally assign to a bike."
      footer={
        <Button
          label={
            isReady ? `Record Expense · ${wholeMoney(amount)}` : 'Select category & enter amount'
          }
          {...save.button(expense)}
        />
      }
    >
      <Choices
        label="Category"
        options={Object.entries(CATEGORIES).map(([value, label]) => ({
          value: value as Category,
          label,
        }))}
        {...bind('category')}
      />
      <Field label="Amount" kind="amount" hint="Amount" {...bind('amount')} />
      <Field label="Date" kind="day" {...bind('date')} />
      <Loaded load={load} failed="Could not load data">
        {({ bikes = [] }) => (
          <Picker
            label="Bike (optional)"
            hint="Search a plate or rider"
            {...bind('bike')}
            options={[
              { value: FLEET, label: 'Fleet-wide' },
              ...bikes.map(({ id, plate, model, rider_name }) => ({
                value: id,
                label: plate,
                sub: join(model, rider_name),
              })),
            ]}
          />
        )}
      </Loaded>
      <Field label="Note (optional)" hint="e.g. Annual renewal KMFA 123B" {...bind('notes')} />
      <Button secondary disabled label="Attach receipt (coming soon)" />
      {recent.length ? (
        <Rows
          label="Recent expenses"
          rows={recent.map(({ id, category, bike_plate, date, notes, amount }) => ({
            key: id,
            title: titled(category),
            lines: [join(bike_plate || 'Fleet', date, notes)],
            right: wholeMoney(amount),
          }))}
        />
      ) : null}
    </Page>
  );
}
