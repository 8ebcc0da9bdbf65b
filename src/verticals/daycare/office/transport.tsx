/*
 * Lists the bus routes with their drivers and stops, and on a second tab records a child getting
 * on or off. One load serves both tabs: the first takes the routes from it, the second the
 * children to choose from. In the form, direction and event have a starting value and are marked
 * to stay, while the child has neither and must be picked.
 */
import { choicesOf, EntryForm, Loaded, Page, Rows, useChoice, useLoad } from '../../../kit';
import { useParents } from '../looks';
import { daycareBoard, daycareRoutes } from './calls';

/** The bus: its routes, and who gets on and off. */
export function TransportScreen() {
  // Below, the tab's key is compared and not its label; a key other than 'routes' shows the form.
  const [tab, tabs] = useChoice(
    'routes',
    { routes: 'Routes', board: 'Board / Alight' },
    'Transport',
  );
  const load = useLoad(daycareRoutes);
  const parentOf = useParents();
  return (
    <Page title="Transport">
      {tabs}
      <Loaded load={load}>
        {({ routes = [], children = [] }) =>
          tab === 'routes' ? (
            <Rows
              empty="No routes configured"
              rows={routes.map(({ name, driver, stops = [] }) => ({
                title: name,
                lines: [`Driver: ${driver || 'Unassigned'}`, ...stops.map(stop => `• ${stop}`)],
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
                direction: {
                  label: 'Direction',
                  options: ['Morning', 'Evening'],
                  start: 'Morning',
                  stays: true,
                },
                event: {
                  label: 'Event',
                  options: ['Board', 'Alight'],
                  start: 'Board',
                  stays: true,
                },
              }}
              call={daycareBoard}
              button="Record"
              lacks="Error"
              busyLabel="Recording..."
              done={() => ['Transport event recorded']}
            />
          )
        }
      </Loaded>
    </Page>
  );
}
