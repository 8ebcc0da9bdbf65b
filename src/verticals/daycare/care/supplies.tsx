import {
  Button,
  Field,
  Loaded,
  Note,
  notice,
  Page,
  Picker,
  said,
  Ticks,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { childChoice, daycareChildrenToday } from '../calls';
import { daycareSupplyRequest } from './calls';

const ITEMS = ['Nappies', 'Wipes', 'Spare clothes', 'Milk'];

/** Asks a parent to bring what runs out. */
export function DaycareSupplyScreen() {
  const today = useLoad(daycareChildrenToday);
  const { entry, bind, clear } = useDraft(
    {
      child: undefined as number | undefined,
      ticked: [] as string[],
      other: '',
      notes: '',
    },
    { about: 'child' },
  );
  const save = useSave(daycareSupplyRequest, {
    done: (_, { items }) => {
      said('Request sent to parent', items.join(', '));
      clear();
    },
  });
  const send = () => {
    const items = [...ITEMS.filter(item => entry.ticked.includes(item)), entry.other.trim()].filter(
      Boolean,
    );
    if (!entry.child) notice('Error', 'Please select a child');
    else if (!items.length) notice('Error', 'Select at least one item');
    else save.send({ child_id: entry.child, items, notes: entry.notes });
  };
  return (
    <Page
      title="Supply Request"
      footer={
        <Button
          label="Send to Parent"
          busyLabel="Sending..."
          busy={save.sending()}
          onPress={send}
        />
      }
    >
      <Loaded load={today}>
        {({ on_site = [] }) =>
          on_site.length ? (
            <Picker label="Select Child" options={on_site.map(childChoice)} {...bind('child')} />
          ) : (
            <Note>No children on site today.</Note>
          )
        }
      </Loaded>
      <Ticks
        label="Items Needed"
        options={ITEMS.map(value => ({ value, label: value }))}
        {...bind('ticked')}
      />
      <Field label="Other" hint="e.g. Sunscreen" {...bind('other')} />
      <Field label="Notes" kind="note" hint="Optional notes for parent" {...bind('notes')} />
    </Page>
  );
}
