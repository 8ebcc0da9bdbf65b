import {
  Field,
  FormButtons,
  type FormProps,
  formatDay,
  isValid,
  notice,
  plural,
  RecordList,
  readDay,
  SectionLabel,
  today,
  useDraft,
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

function RunForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({ date: today(), area: '', stops: '' });
  const save = useSave(laundrySaveDelivery, {
    refused: 'Could not save delivery run',
    reload,
    done: onClose,
  });
  const date = readDay(entry.date);
  const area = entry.area.trim();
  const submit = () => {
    if (!isValid(date) || !area) return notice('Missing fields', 'Date and area are required');
    const stops = entry.stops.split(',').map(stop => stop.trim());
    save.send({ date, area, stops: stops.filter(Boolean) });
  };
  return (
    <>
      <SectionLabel>Schedule run</SectionLabel>
      <Field label="Date" kind="day" {...bind('date')} />
      <Field label="Area / route" kind="name" {...bind('area')} />
      <Field label="Stops (comma-separated)" {...bind('stops')} />
      <FormButtons
        label="Save"
        disabled={date === 'unreadable'}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
