import { Field, isValid, join, RecordList, readAmount, useLoad } from '../../../kit';
import { listBuyers, listRoutes, saveBuyer, saveRoute } from './calls';
import { EntryForm } from './form';

/** Who buys the milk, and for how much a litre. */
export function Buyers() {
  const buyers = useLoad(listBuyers, undefined, { refused: 'Failed to load buyers' });
  return (
    <RecordList
      title="Buyers"
      load={buyers}
      rows={answer => answer.buyers}
      section={() => `Buyers (${buyers.data?.buyers?.length})`}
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
        form: close => (
          <EntryForm
            title="Add buyer"
            start={{ name: '', phone: '', location: '', rate: '' }}
            fields={bind => (
              <>
                <Field
                  big
                  label="Buyer name"
                  kind="name"
                  hint="e.g. Kilele Creamery"
                  {...bind('name')}
                />
                <Field
                  label="Phone (optional)"
                  kind="phone"
                  hint="e.g. 0700 000 000"
                  {...bind('phone')}
                />
                <Field label="Location (optional)" hint="e.g. Kiambu" {...bind('location')} />
                <Field
                  label="Rate per litre KES (optional)"
                  kind="amount"
                  hint="e.g. 45"
                  {...bind('rate')}
                />
              </>
            )}
            read={({ rate, ...buyer }) => {
              const rate_per_litre = readAmount(rate, undefined);
              return buyer.name.trim() && isValid(rate_per_litre) && { ...buyer, rate_per_litre };
            }}
            call={saveBuyer}
            button={['Add buyer', 'Buyer name required', 'Saving…']}
            refused="Failed to save buyer"
            done={({ name }) => ['Added', `${name} added as a buyer.`]}
            reload={buyers.reload}
            onClose={close}
          />
        ),
      }}
    />
  );
}

/** The roads that the milk comes in on. */
export function Routes() {
  const routes = useLoad(listRoutes, undefined, { refused: 'Failed to load routes' });
  return (
    <RecordList
      title="Routes"
      load={routes}
      rows={answer => answer.routes}
      section={() => `Routes (${routes.data?.routes?.length})`}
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
        form: close => (
          <EntryForm
            title="Add / update route"
            start={{ name: '', area: '', schedule: '', driver: '' }}
            fields={bind => (
              <>
                <Field big label="Route name" hint="e.g. Gatundu" {...bind('name')} />
                <Field label="Area / zone (optional)" hint="e.g. Kiambu" {...bind('area')} />
                <Field
                  label="Collection schedule (optional)"
                  hint="e.g. 06:00 daily"
                  {...bind('schedule')}
                />
                <Field
                  label="Driver (optional)"
                  kind="name"
                  hint="e.g. James Mwangi"
                  {...bind('driver')}
                />
              </>
            )}
            read={route => route.name.trim() && route}
            call={saveRoute}
            button={['Save route', 'Route name required', 'Saving…']}
            refused="Failed to save route"
            done={({ name }) => ['Saved', `Route "${name}" saved.`]}
            reload={routes.reload}
            onClose={close}
          />
        ),
      }}
    />
  );
}
