/*
 * Shows the menu of the week as a board, and records how a child ate at one meal. Both tabs live
 * on a single load, which brings the menu and the children together. The log form keeps its
 * choices after a save, so that the next entry needs only what differs.
 */
import {
  Board,
  Button,
  Choices,
  choicesOf,
  Loaded,
  labelOf,
  Page,
  said,
  useChoice,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import type { Child } from '../calls';
import { useParents } from '../looks';
import { WEEKDAYS } from '../office/calls';
import { daycareMealLog, daycareMenu } from './calls';
import { ATE } from './report';

/**
 * In lower case these are also the keys of the menu: "Snack AM" is looked up as "snack am", and a
 * name that does not match shows "-". The log sends them as written here.
 */
const MEALS = ['Breakfast', 'Snack AM', 'Lunch', 'Snack PM', 'Tea'];

/** What the kitchen cooks this week, and how each child ate. */
export function MealsScreen() {
  const [tab, tabs] = useChoice('menu', { menu: 'Menu', log: 'Log Meals' }, 'Meals');
  const load = useLoad(daycareMenu);
  return (
    <Page title="Meals">
      {tabs}
      <Loaded load={load}>
        {({ menu = {}, children = [] }) =>
          tab === 'menu' ? (
            <Board
              empty="-"
              columns={WEEKDAYS.map(title => ({
                title,
                rows: MEALS.map(meal => ({
                  over: meal,
                  title: menu[title.toLowerCase()]?.[meal.toLowerCase()] || '-',
                })),
              }))}
            />
          ) : (
            <MealForm options={children} />
          )
        }
      </Loaded>
    </Page>
  );
}

/** All choices stay, as the next meal differs in one of them. But how a child ate is said of nobody else. */
function MealForm({ options }: { options: readonly Child[] }) {
  const parentOf = useParents();
  // A child_id of 0 means that nobody is picked yet. The button then asks for a child, and a
  // status chosen before the first child is kept, whereas a later change of child puts it back to
  // "Ate well".
  const { entry, bind, edit, form } = useDraft(
    { child_id: 0, meal_type: 'Lunch', status: 'Ate well' },
    { about: false, stays: ['child_id', 'meal_type', 'status'] },
  );
  const children = choicesOf(options, parentOf);
  const save = useSave(daycareMealLog, {
    form,
    done: (_, { child_id }) => said('Meal logged', labelOf(children, child_id)),
  });
  return (
    <>
      <Choices
        label="Child"
        options={children}
        value={entry.child_id}
        // How the one before ate says nothing of the next.
        onChange={child_id => edit({ child_id, ...(entry.child_id && { status: 'Ate well' }) })}
      />
      <Choices label="Meal Type" options={MEALS} {...bind('meal_type')} />
      <Choices label="Status" options={ATE} {...bind('status')} />
      <Button
        label="Record"
        busyLabel="Recording..."
        {...save.button(entry.child_id ? entry : 'Select a child')}
      />
    </>
  );
}
