import { Board, choicesOf, EntryForm, Loaded, Page, useChoice, useLoad } from '../../../kit';
import { useParents } from '../looks';
import { WEEKDAYS } from '../office/calls';
import { daycareMealLog, daycareMenu } from './calls';
import { ATE } from './report';

const MEALS = ['Breakfast', 'Snack AM', 'Lunch', 'Snack PM', 'Tea'];

/** What the kitchen cooks this week, and how each child ate. */
export function MealsScreen() {
  const [tab, tabs] = useChoice('menu', { menu: 'Menu', log: 'Log Meals' }, 'Meals');
  const load = useLoad(daycareMenu);
  const parentOf = useParents();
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
            <EntryForm
              fields={{
                child_id: {
                  label: 'Child',
                  options: choicesOf(children, parentOf),
                  need: 'Select a child',
                },
                meal_type: { label: 'Meal Type', options: MEALS, start: 'Lunch', stays: true },
                status: { label: 'Status', options: ATE, start: 'Ate well' },
              }}
              call={daycareMealLog}
              button="Record"
              lacks="Error"
              busyLabel="Recording..."
              done={() => ['Meal logged']}
            />
          )
        }
      </Loaded>
    </Page>
  );
}
