/*
 * Lists the buyers and the collection routes, with a form on each list for adding to it. Both
 * screens work alike: a load fills the rows, the list hands its form a close function, and the
 * form passes the entry through filled before its save call. The name is the one field with a
 * "need" text; the rest are marked optional.
 */
import { EntryForm, join, RecordList, useLoad } from '../../../kit';
import { dairyBuyers } from '../buyers/calls';
import { dairyRoutes } from '../office/calls';
import { dairyStandaloneBuyerSave, dairyStandaloneRouteSave, filled } from './calls';

/** Who buys the milk, and for how much a litre. */
export function BuyersScreen() {
  // The heading is a function, so the count is read from the load when the list asks for it and
  // not fixed beforehand.
  const buyers = useLoad(dairyBuyers, undefined, { refused: 'Failed to load buyers' });
  // A rate that is missing or 0 leaves the right side of the row empty, so no buyer is shown as
  // paying "KES 0/L". A rate of 45 reads "KES 45/L".
  return (
    <RecordList
      title="Buyers"
      load={buyers}
      section={() => `Buyers (${buyers.data?.length})`}
      empty="No buyers yet. Add the first one."
      row={({ id, name, location, phone, rate_per_litre, status }) => ({
        key: id,
        title: name || String(id),
        lines: [join(location, phone)],
        right: rate_per_litre ? `KES ${rate_per_litre}/L` : undefined,
        rightTone: 'good',
        pill: status ? { text: status } : undefined,
      })}
      add={{
        label: 'Add buyer',
        // The list owns the opening and closing of the form; handing its close function on as
        // onClose is what lets the form shut itself.
        form: close => (
          <EntryForm
            title="Add buyer"
            fields={{
              name: {
                label: 'Buyer name',
                kind: 'name',
                hint: 'e.g. Kilele Creamery',
                big: true,
                need: 'Buyer name required',
              },
              phone: { label: 'Phone (optional)', kind: 'phone', hint: 'e.g. 0700 000 000' },
              location: { label: 'Location (optional)', hint: 'e.g. Kiambu' },
              rate_per_litre: {
                label: 'Rate per litre KES (optional)',
                kind: 'amount',
                hint: 'e.g. 45',
              },
            }}
            call={dairyStandaloneBuyerSave}
            entry={filled}
            button="Add buyer"
            tells
            busyLabel="Saving…"
            refused="Failed to save buyer"
            done={(_, { name }) => ['Added', `${name} added as a buyer.`]}
            onClose={close}
          />
        ),
      }}
    />
  );
}

/** The roads that the milk comes in on. */
export function RoutesScreen() {
  const routes = useLoad(dairyRoutes, undefined, { refused: 'Failed to load routes' });
  // Unlike a buyer's rate, a farmer count of 0 is worth showing: only undefined leaves the right
  // side empty, so a route without farmers reads "0 farmers".
  return (
    <RecordList
      title="Routes"
      load={routes}
      section={() => `Routes (${routes.data?.length})`}
      empty="No routes yet. Add the first one."
      row={({ id, name, area, schedule, driver, farmer_count, status }) => ({
        key: id,
        title: name || String(id),
        lines: [join(area, schedule, driver)],
        right: farmer_count === undefined ? undefined : `${farmer_count} farmers`,
        rightTone: 'primary',
        pill: status ? { text: status } : undefined,
      })}
      add={{
        label: 'Add / update route',
        // One form serves for a new route and a changed one. It has no field for an id, so it does
        // not itself tell the two apart; the name is what the entry has to identify the route by.
        form: close => (
          <EntryForm
            title="Add / update route"
            fields={{
              name: {
                label: 'Route name',
                hint: 'e.g. Gatundu',
                big: true,
                need: 'Route name required',
              },
              area: { label: 'Area / zone (optional)', hint: 'e.g. Kiambu' },
              schedule: { label: 'Collection schedule (optional)', hint: 'e.g. 06:00 daily' },
              driver: { label: 'Driver (optional)', kind: 'name', hint: 'e.g. James Mwangi' },
            }}
            call={dairyStandaloneRouteSave}
            entry={filled}
            button="Save route"
            tells
            busyLabel="Saving…"
            refused="Failed to save route"
            done={(_, { name }) => ['Saved', `Route "${name}" saved.`]}
            onClose={close}
          />
        ),
      }}
    />
  );
}
