/*
 * Asks the parents of a child on site to bring things. Ticked items and a free text are merged
 * into one list, and the button either sends that list or says what is still lacking, first the
 * child and then the items. The child is looked up again in the loaded list at each render, so the
 * id in the draft alone is not enough to send.
 */
import {
  Button,
  choicesOf,
  Field,
  Loaded,
  Note,
  Page,
  Picker,
  said,
  Ticks,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareChildrenToday } from '../calls';
import { useParents } from '../looks';
import { daycareSupplyRequest } from './calls';

const ITEMS = ['Nappies', 'Wipes', 'Spare clothes', 'Milk'];

/** Asks a parent to bring what runs out. */
export function SupplyScreen() {
  const today = useLoad(daycareChildrenToday);
  const parentOf = useParents();
  const { entry, bind, form } = useDraft(
    {
      child: undefined as number | undefined,
      ticked: [] as string[],
      other: '',
      notes: '',
    },
    { about: 'child' },
  );
  const save = useSave(daycareSupplyRequest, {
    form,
    // Names the items from the request that was sent, not from the draft.
    done: (_, { items }) => {
      said('Request sent to parent', items.join(', '));
    },
  });
  const { ticked, other, notes } = entry;
  // Who has gone home since is not shown any more.
  const child = today.data?.on_site?.find(({ id }) => id === entry.child);
  // Items follow the order of ITEMS, not of the ticking, and a blank text drops out: ticking Milk,
  // then Wipes, and typing " Sunscreen " gives Wipes, Milk, Sunscreen.
  const items = [...ITEMS.filter(item => ticked.includes(item)), other.trim()].filter(Boolean);
  return (
    <Page
      title="Supply Request"
      footer={
        <Button
          label="Send to Parent"
          busyLabel="Sending..."
          {...save.button(
            !child
              ? 'Please select a child'
              : items.length
                ? { child_id: child.id, items, notes }
                : 'Select at least one item',
          )}
        />
      }
    >
      <Loaded load={today}>
        {({ on_site = [] }) =>
          on_site.length ? (
            <Picker
              label="Select Child"
              options={choicesOf(on_site, parentOf)}
              {...bind('child')}
            />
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
