import {
  Button,
  Choices,
  Loaded,
  notice,
  Page,
  Picker,
  Rows,
  said,
  useChoice,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { childChoice } from '../calls';
import { daycareBoard, daycareRoutes } from './calls';

/** The bus: its routes, and who gets on and off. */
export function DaycareTransportScreen() {
  const [tab, tabs] = useChoice(
    'routes',
    { routes: 'Routes', board: 'Board / Alight' },
    'Transport',
  );
  const load = useLoad(daycareRoutes);
  const { entry, bind, clear } = useDraft({
    child: undefined as number | undefined,
    direction: 'Morning',
    event: 'Board',
  });
  const save = useSave(daycareBoard, {
    done: () => {
      said('Transport event recorded');
      clear('child');
    },
  });
  const record = () => {
    const { child: child_id, ...ride } = entry;
    if (child_id) save.send({ child_id, ...ride });
    else notice('Error', 'Select a child');
  };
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
            <>
              <Picker label="Child" options={children.map(childChoice)} {...bind('child')} />
              <Choices label="Direction" options={['Morning', 'Evening']} {...bind('direction')} />
              <Choices label="Event" options={['Board', 'Alight']} {...bind('event')} />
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
