import {
  Board,
  Button,
  Choices,
  Loaded,
  notice,
  Page,
  Picker,
  said,
  useChoice,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { childChoice } from '../calls';
import { WEEKDAYS } from '../office/calls';
import { daycareMealLog, daycareMenu } from './calls';
import { ATE } from './report';

const MEALS = ['Breakfast', 'Snack AM', 'Lunch', 'Snack PM', 'Tea'];

/** What the kitchen cooks this week, and how each child ate. */
export function DaycareMealsScreen() {
  const [tab, tabs] = useChoice('menu', { menu: 'Menu', log: 'Log Meals' }, 'Meals');
  const load = useLoad(daycareMenu);
  const { entry, bind } = useDraft(
    {
      child: undefined as number | undefined,
      meal_type: 'Lunch',
      status: 'Ate well',
    },
    { about: 'child' },
  );
  const save = useSave(daycareMealLog, { done: () => said('Meal logged') });
  const record = () => {
    const { child: child_id, ...meal } = entry;
    if (child_id) save.send({ child_id, ...meal });
    else notice('Error', 'Select a child');
  };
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
            <>
              <Picker label="Child" options={children.map(childChoice)} {...bind('child')} />
              <Choices label="Meal Type" options={MEALS} {...bind('meal_type')} />
              <Choices label="Status" options={ATE} {...bind('status')} />
              <Button
                label="Record"
                busyLabel="Recording..."
                busy={save.sending()}
                onPress={record}
              />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}
