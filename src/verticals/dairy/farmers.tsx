/*
 * Lists the farmers, and puts a form in place of the whole list while one is being added or
 * changed. The state in `editing` decides which of the two is drawn. A save hands its message up
 * to the list screen, which shows it for a time, closes the form and loads the farmers again;
 * going back just closes the form.
 */
import { useState } from 'react';
import {
  Button,
  brand,
  Choices,
  colors,
  Field,
  formatAmount,
  join,
  Link,
  Page,
  RecordList,
  shell,
  Tip,
  tw,
  useDraft,
  useLoad,
  useSave,
  useTimedNote,
} from '../../kit';
import { dairyFarmerSave, dairyFarmers, type Farmer, type PaymentMethod } from './calls';

/**
 * Serves the form's choices and the label in each row. A farmer without a method reads "M-Pesa" in
 * the list, in line with the form, which starts him on 'mpesa'.
 */
const METHODS: { value: PaymentMethod; label: string }[] = [
  { value: 'mpesa', label: 'M-Pesa' },
  { value: 'bank', label: 'Bank' },
  { value: 'cash', label: 'Cash' },
];

/**
 * Has a name of its own because it is also the pill for a status that is missing or not listed in
 * STATUS.
 */
const ACTIVE = { text: 'Active', fill: brand.washGreen, ink: colors.deep };
const STATUS: Record<string, typeof ACTIVE> = {
  active: ACTIVE,
  dormant: { text: 'Dormant', fill: brand.washCream, ink: tw.amber700 },
  suspended: { text: 'Suspended', fill: tw.red50, ink: tw.red700 },
  exited: { text: 'Exited', fill: shell.groundAlt2, ink: tw.gray500 },
};

/** The farmers who deliver to the centre: find one, add one, put one right. */
export function DairyFarmersScreen() {
  const farmers = useLoad(dairyFarmers);
  // Undefined shows the list, a farmer opens his form, and {} opens a blank one: an empty object
  // is truthy, so it passes the check below.
  const [editing, setEditing] = useState<Partial<Farmer>>();
  // Held here and not in the form, which is gone by the time the message is read.
  const [saved, showSaved] = useTimedNote(4000);

  // This return has to stay below the hooks, since React needs the same ones to run on each
  // render.
  if (editing)
    return (
      <FarmerForm
        farmer={editing}
        onClose={() => setEditing(undefined)}
        onSaved={text => {
          showSaved(text);
          setEditing(undefined);
          // The list in hand dates from before the save, so it is fetched again to show the
          // change.
          farmers.reload();
        }}
      />
    );
  return (
    <RecordList
      title="Farmers"
      action={<Button small label="+ Add farmer" onPress={() => setEditing({})} />}
      above={saved ? <Tip title={saved} /> : null}
      load={farmers}
      rows={answer => answer.farmers}
      empty={['No farmers yet', 'Add your first farmer']}
      search={{
        hint: 'Search by name, number, or phone',
        texts: farmer => [farmer.name, farmer.farmer_number, farmer.phone],
      }}
      row={farmer => ({
        key: farmer.id,
        over: farmer.farmer_number,
        title: farmer.name,
        lines: [
          join(
            farmer.phone || 'No phone',
            farmer.location || 'No route',
            METHODS.find(method => method.value === farmer.payment_method)?.label ?? 'M-Pesa',
          ),
        ],
        right: `${formatAmount(farmer.total_litres ?? 0)}L`,
        pill: STATUS[farmer.status ?? ''] ?? ACTIVE,
        // The row's own record fills the form, with no further request.
        onPress: () => setEditing(farmer),
      })}
    />
  );
}

interface FarmerFormProps {
  /**
   * Without an id it stands for a new farmer.
   */
  farmer: Partial<Farmer>;
  onClose: () => void;
  onSaved: (text: string) => void;
}

function FarmerForm({ farmer, onClose, onSaved }: FarmerFormProps) {
  // Missing values become '' so that the text fields start with a string, and a farmer without an
  // id goes out with farmer_id 0.
  const [entry, edit] = useDraft({
    farmer_id: farmer.id ?? 0,
    name: farmer.name ?? '',
    phone: farmer.phone ?? '',
    farmer_number: farmer.farmer_number ?? '',
    location: farmer.location ?? '',
    payment_method: farmer.payment_method ?? 'mpesa',
  });
  const save = useSave(dairyFarmerSave, {
    // Name and number come from the answer, so a number that was left blank in the form can still
    // be named. Whether it says "updated" or "added" depends on the farmer the form was opened
    // with.
    done: ({ name, farmer_number }) =>
      onSaved(join(`${name} ${farmer.id ? 'updated' : 'added'}`, farmer_number)),
  });
  // A name made of spaces alone keeps the button off. The trimming is for that test; the entry is
  // sent as typed.
  return (
    <Page
      title={farmer.id ? 'Edit farmer' : 'Add farmer'}
      action={<Link label="‹ Back to list" onPress={onClose} />}
      footer={
        <Button
          label="Save farmer"
          disabled={!entry.name.trim()}
          busy={save.sending()}
          onPress={() => save.send(entry)}
        />
      }
    >
      <Field
        label="Name *"
        kind="name"
        hint="Full name"
        value={entry.name}
        onChange={name => edit({ name })}
      />
      <Field
        label="Phone *"
        kind="phone"
        hint="+254..."
        value={entry.phone}
        onChange={phone => edit({ phone })}
      />
      <Field
        label="Farmer number"
        hint="Auto-generated (e.g. F-001)"
        value={entry.farmer_number}
        onChange={farmer_number => edit({ farmer_number })}
      />
      <Field
        label="Route / Location"
        hint="e.g. Gatundu"
        value={entry.location}
        onChange={location => edit({ location })}
      />
      <Choices
        label="Payment method"
        options={METHODS}
        value={entry.payment_method}
        onChange={payment_method => edit({ payment_method })}
      />
    </Page>
  );
}
