/*
 * Lists riders and senders, and lets those with the right to do so change the prices of zones and
 * services. The two price lists are one generic component, given its texts, its rows and its form
 * by the settings screen. What is open in a list is a single value in a draft: nothing, a new line
 * or the id of an existing one. The form for it gets the record to start from and a function that
 * closes it again.
 */
import type { ReactNode } from 'react';
import {
  EntryForm,
  FormCard,
  FormPlace,
  humanize,
  Link,
  type Load,
  Loaded,
  may,
  md,
  Note,
  Page,
  RecordList,
  type RowItem,
  Rows,
  type ScreenProps,
  SectionLabel,
  useDraft,
  useLoad,
} from '../../kit';
import {
  courierRiders,
  courierSaveService,
  courierSaveZone,
  courierSenders,
  courierServices,
  courierZones,
  type Service,
  type Zone,
} from './calls';

/**
 * A missing list counts as 0 riders, and a missing name becomes an empty text, without which
 * charAt would throw.
 */
export function RidersScreen() {
  const crew = useLoad(courierRiders);
  return (
    <RecordList
      title="Riders"
      line={({ riders = [] }) => `${riders.length} riders`}
      load={crew}
      rows={answer => answer.riders}
      empty="No riders yet. Add one in Settings."
      row={({ id, name = '', phone }) => ({
        key: id,
        lead: name.charAt(0),
        title: name,
        lines: [phone],
      })}
    />
  );
}

/**
 * Only the account type "account" gets the orange pill; every other type is shown as good.
 */
export function SendersScreen() {
  const senders = useLoad(courierSenders);
  return (
    <RecordList
      title="Senders"
      line={({ senders: all = [] }) => `${all.length} senders`}
      load={senders}
      rows={answer => answer.senders}
      search={{ hint: 'Search a sender', texts: ({ name, phone }) => [name, phone] }}
      empty="No senders yet. They are added when you record a parcel."
      row={({ id, name, phone, account_type }) => ({
        key: id,
        title: name,
        lines: [phone],
        pill: {
          text: humanize(account_type),
          ink: account_type === 'account' ? md.orange900 : 'good',
        },
      })}
    />
  );
}

/** What a parcel costs follows from where it goes and how fast. */
export function SettingsScreen({ me }: ScreenProps) {
  // The two loads are separate, so one list can be shown while the other is still on its way.
  const zones = useLoad(courierZones);
  const services = useLoad(courierServices);
  // One answer, taken from the zone call, rules both lists. Where it is false, add is false as
  // well, which removes the link for a new line and makes the rows deaf to taps.
  const canChange = may(courierSaveZone.for, me);
  return (
    <Page title="Settings">
      <Prices
        title="Delivery Zones"
        note="A zone is a delivery area with its own base fee. The fee appears on the receipt and the sender's statement."
        load={zones}
        list={zones.data?.zones}
        row={({ name, base_fee }) => ({ title: name, right: `KSh ${base_fee}` })}
        add={canChange && '+ Add zone'}
        form={(zone: Partial<Zone>, onClose) => (
          <EntryForm
            title={zone.id ? 'Edit zone' : 'New zone'}
            record={zone}
            fields={{
              name: { label: 'Zone name' },
              base_fee: { label: 'Base fee', kind: 'whole', start: 200, ifEmpty: 0 },
            }}
            call={courierSaveZone}
            entry={typed => ({ id: zone.id, ...typed })}
            refused="Could not save zone."
            button="Save"
            onClose={onClose}
          />
        )}
      />
      <Prices
        title="Services & Pricing"
        note="A service type sets the delivery promise. Express delivers in 4 hours, same-day by end of day."
        load={services}
        list={services.data?.services}
        row={({ name, sla_hours, price_multiplier }) => ({
          title: name,
          right: `${sla_hours}h / ${price_multiplier}x`,
        })}
        add={canChange && '+ Add service'}
        form={(service: Partial<Service>, onClose) => (
          <EntryForm
            title={service.id ? 'Edit service' : 'New service'}
            record={service}
            fields={{
              name: { label: 'Service name' },
              sla_hours: { label: 'SLA hours', kind: 'whole', start: 8, ifEmpty: 0 },
              price_multiplier: {
                label: 'Price multiplier',
                kind: 'quantity',
                start: 1,
                ifEmpty: 1,
                zero: false,
              },
            }}
            call={courierSaveService}
            entry={typed => ({ id: service.id, ...typed })}
            refused="Could not save service."
            button="Save"
            onClose={onClose}
          />
        )}
      />
      <Note>Riders are delivery staff: the owner adds them under Staff.</Note>
    </Page>
  );
}

/**
 * What a price list needs to know of its items. The component itself touches only their id and
 * leaves the rest to row and form.
 */
interface PricesProps<Item> {
  /**
   * More than a heading: it is also the draft's key and part of the form's name, so two lists on
   * one page need different titles.
   */
  title: string;
  note: string;
  /**
   * Only passed on to Loaded, which is why its content is unknown here; the items themselves come
   * through list.
   */
  load: Load<unknown>;
  /**
   * Undefined as long as there is no answer, and then treated as empty.
   */
  list?: Item[];
  row: (item: Item) => RowItem;
  /** Nothing for who may only read. */
  add: string | false;
  /**
   * Gets an empty object for a new line and the whole item for a change, so a form tells the two
   * apart by the id.
   */
  form: (item: Partial<Item>, onClose: () => void) => ReactNode;
}

/** A short price list; a tap changes a line of it. */
function Prices<Item extends { id: number }>(props: PricesProps<Item>) {
  const { title, note, load, list = [], row, add, form } = props;
  // Each list has a card of its own.
  const { entry, bind } = useDraft({ [title]: undefined as number | undefined }, { about: title });
  // Undefined means closed, 0 a new line and any other number the id of the line being changed. No
  // real item may therefore have the id 0.
  const [open, setOpen] = [entry[title], bind(title).onChange];
  // The empty object for a new line is truthy, so its form opens like any other. An id that is no
  // longer in the list finds nothing, and the form goes. Further down, the key on the card makes
  // React build a new form when open goes from 3 to 5, so the fields of one line don't stay on for
  // the next.
  const edited = open === 0 ? {} : list.find(({ id }) => id === open);
  return (
    <>
      <SectionLabel>{title}</SectionLabel>
      <Note>{note}</Note>
      <Loaded load={load}>
        {() => (
          <Rows
            rows={list.map(item => ({
              key: item.id,
              ...row(item),
              onPress: add ? () => setOpen(item.id) : undefined,
            }))}
          />
        )}
      </Loaded>
      {add ? <Link label={add} onPress={() => setOpen(0)} /> : null}
      {edited ? (
        <FormPlace inList name={`${title} ${open}`}>
          <FormCard key={open}>{form(edited, () => setOpen(undefined))}</FormCard>
        </FormPlace>
      ) : null}
    </>
  );
}
