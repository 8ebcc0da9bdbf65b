/*
 * Lists delivery runs and schedules new ones. DeliveryScreen loads the runs and lets RecordList
 * draw them, a run without a status standing as scheduled. The add button opens RunForm, which
 * turns the typed stops into a list and sends the run through laundrySaveDelivery.
 */
import {
  EntryForm,
  type FormProps,
  formatDay,
  plural,
  RecordList,
  today,
  useLoad,
} from '../../../kit';
import { laundryListDelivery, laundrySaveDelivery } from './calls';
import { statusPill } from './looks';

/** The trips that bring clean laundry home. */
export function DeliveryScreen() {
  const runs = useLoad(laundryListDelivery);
  return (
    <RecordList
      title="Delivery"
      line={list => plural(list.length, 'run')}
      add={{
        label: '+ Schedule',
        form: close => <RunForm onClose={close} />,
      }}
      load={runs}
      empty={['No delivery runs', 'Schedule a delivery run to get started']}
      row={run => ({
        key: run.id,
        over: run.date && formatDay(run.date),
        title: run.area,
        lines: [plural(run.stops, 'stop')],
        pill: statusPill(run.status || 'scheduled'),
      })}
    />
  );
}

const MISSING = 'Date and area are required';

/**
 * Stops are typed as one text and sent as a list: 'Market, , Station ' becomes ['Market',
 * 'Station'], and an empty field becomes []. Date and area go along as entered.
 */
const RunForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Schedule run"
    fields={{
      date: { label: 'Date', kind: 'day', start: today(), need: MISSING },
      area: { label: 'Area / route', kind: 'name', need: MISSING },
      stops: { label: 'Stops (comma-separated)' },
    }}
    call={laundrySaveDelivery}
    entry={({ stops, ...run }) => ({
      ...run,
      stops: stops
        .split(',')
        .map(stop => stop.trim())
        .filter(Boolean),
    })}
    lacks="Missing fields"
    refused="Could not save delivery run"
    button="Save"
  />
);
