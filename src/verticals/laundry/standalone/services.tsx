/*
 * Lists the services on offer with their price and turnaround, and offers a form to add one. The
 * list comes from the same call that fills the service choices when a ticket is taken in, so what
 * is saved here is what the counter can choose from.
 */
import { EntryForm, money, plural, RecordList, useLoad } from '../../../kit';
import { laundryStandaloneServiceSave, laundryStandaloneServices } from './calls';

/** What the shop sells: the price of a piece and how long it takes. */
export function ServicesScreen() {
  const services = useLoad(laundryStandaloneServices);
  // A service with no days, or 0, gets an empty line in place of "Ready in 0 days".
  return (
    <RecordList
      title="Services"
      line={list => plural(list.length, 'service')}
      load={services}
      empty="No services yet — add one above"
      row={service => ({
        key: service.id,
        title: service.name,
        lines: [service.days_to_ready ? `Ready in ${plural(service.days_to_ready, 'day')}` : ''],
        right: money(service.price),
        rightTone: 'good',
      })}
      add={{
        label: '+ Add',
        // The days field has 1 both as its start and as its value when left empty, so a service
        // need not be given a turnaround by hand.
        form: close => (
          <EntryForm
            title="New service"
            fields={{
              name: { label: 'Service name', need: 'Enter a name' },
              price: { label: 'Price (KSh)', kind: 'amount', need: 'Enter a price', zero: true },
              days_to_ready: {
                label: 'Days to ready',
                kind: 'whole',
                start: 1,
                ifEmpty: 1,
                zero: false,
              },
            }}
            call={laundryStandaloneServiceSave}
            button="Save service"
            onClose={close}
          />
        ),
      }}
    />
  );
}
