import { EntryForm, type FormProps, formatNumber, money, RecordList, useLoad } from '../../kit';
import {
  bdItemSave,
  bdItems,
  bdServiceSave,
  bdServices,
  bdStock,
  type Item,
  type Service,
} from './calls';

/** What the business owns and hires out. */
export function ItemsList() {
  const items = useLoad(bdItems, {});
  return (
    <RecordList
      title="Items"
      load={items}
      rows={answer => answer.items}
      empty="No items added yet"
      add={{ label: '+ Add Item', form: onClose => <ItemForm {...{ onClose }} /> }}
      open={(item, onClose) => <ItemForm {...{ item, onClose }} />}
      row={({ id, name, price, quantity_available, quantity_owned }) => ({
        key: id,
        title: name,
        lines: [`${money(price)} each`],
        right: `${quantity_available}/${quantity_owned} avail`,
      })}
    />
  );
}

const ItemForm = ({ item, ...form }: FormProps & { item?: Item }) => (
  <EntryForm
    {...form}
    record={item}
    fields={{
      name: { label: 'Name', hint: 'e.g. Plastic chair', need: 'Enter the name' },
      quantity_owned: { label: 'How many you own', kind: 'count', ifEmpty: 0 },
      price: { label: 'Price for one (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
    }}
    call={bdItemSave}
    entry={typed => ({ item_id: item?.id, ...typed })}
    button="Save item"
  />
);

/** What is out with bookings today, and what is left. */
export function StockOnHand() {
  const stock = useLoad(bdStock);
  return (
    <RecordList
      title="Stock on Hand"
      load={stock}
      rows={answer => answer.items}
      empty="No items"
      row={({ name, available, out, owned }) => ({
        key: name,
        title: name,
        lines: [
          `${formatNumber(available)} avail / ${formatNumber(out)} out / ${formatNumber(owned)} owned`,
        ],
        share: owned ? (out / owned) * 100 : 0,
      })}
    />
  );
}

/** What a booking can be for. */
export function ServicesList() {
  const services = useLoad(bdServices);
  return (
    <RecordList
      title="Services & Prices"
      load={services}
      rows={answer => answer.services}
      empty="No services configured"
      add={{ label: '+ Add service', form: onClose => <ServiceForm {...{ onClose }} /> }}
      open={(service, onClose) => <ServiceForm {...{ service, onClose }} />}
      row={({ id, name, price }) => ({ key: id, title: name, right: money(price) })}
    />
  );
}

const ServiceForm = ({ service, ...form }: FormProps & { service?: Service }) => (
  <EntryForm
    {...form}
    record={service}
    fields={{
      name: { label: 'Name', hint: 'e.g. Birthday set-up', need: 'Enter the name' },
      price: { label: 'Price (KSh)', kind: 'amount', ifEmpty: 0, hint: '0' },
    }}
    call={bdServiceSave}
    entry={typed => ({ service_id: service?.id, ...typed })}
    button="Save service"
  />
);
