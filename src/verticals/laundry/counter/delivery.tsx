import {
  FormButtons,
  type FormProps,
  formatDay,
  notice,
  plural,
  RecordList,
  SectionLabel,
  today,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryListDelivery, laundrySaveDelivery } from './calls';
import { statusPill } from './statusPill';

/** The trips that bring clean laundry home. */
export function LaundryDeliveryScreen() {
  const runs = useLoad(laundryListDelivery);
  return (
    <RecordList
      title="Delivery"
      line={list => plural(list.length, 'run')}
      add={{
        label: '+ Schedule',
        form: close => <RunForm reload={runs.reload} onClose={close} />,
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

function RunForm({ reload, onClose }: FormProps) {
  const { fields, typed, missing, isReadable } = useFields({
    date: { label: 'Date', kind: 'day', start: today(), need: MISSING },
    area: { label: 'Area / route', kind: 'name', need: MISSING },
    stops: { label: 'Stops (comma-separated)' },
  });
  const save = useSave(laundrySaveDelivery, {
    refused: 'Could not save delivery run',
    reload,
    done: onClose,
  });
  const submit = () => {
    if (missing) return notice('Missing fields', missing);
    const stops = typed.stops.split(',').map(stop => stop.trim());
    save.send({ ...typed, stops: stops.filter(Boolean) });
  };
  return (
    <>
      <SectionLabel>Schedule run</SectionLabel>
      {fields}
      <FormButtons
        label="Save"
        disabled={!isReadable}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
