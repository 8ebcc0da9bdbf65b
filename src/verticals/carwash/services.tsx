import { formatAmount, RecordList, useLoad } from '../../kit';
import { getServices } from './calls';

/** The price list. */
export function ServicesScreen() {
  const services = useLoad(getServices);
  return (
    <RecordList
      title="Services and prices"
      line="What is on her wall, in shillings."
      load={services}
      row={({ id, name, price }) => ({ key: id, title: name, right: formatAmount(price ?? 0) })}
      empty="No services configured yet"
    />
  );
}
