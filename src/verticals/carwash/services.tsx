/*
 * Lists the services with their prices, and turns the same kind of list into options for the
 * screens that record or correct a wash, so a price is written the same way in each.
 */
import { choicesOf, formatAmount, RecordList, useLoad } from '../../kit';
import { carwashServices, type Service } from './calls';

/** The price list. */
export function ServicesScreen() {
  const services = useLoad(carwashServices);
  return (
    <RecordList
      title="Services and prices"
      line="What is on her wall, in shillings."
      load={services}
      row={({ id, name, price }) => ({ key: id, title: name, right: formatAmount(price) })}
      empty="No services configured yet"
    />
  );
}

/** To choose one, by its name and price. */
export const serviceChoices = (services: Service[]) =>
  choicesOf(services, ({ price }) => formatAmount(price));
