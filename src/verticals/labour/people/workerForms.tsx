/*
 * Takes on new workers and corrects the records of known ones. `WORKER` holds the fields for a new
 * worker, and `KNOWN` is derived from it for editing, so a field added to the first turns up in
 * both unless it is taken out. Adding sends just what was typed; editing sends the whole loaded
 * record back with the typed values laid over it.
 */
import {
  EntryForm,
  type FieldSpecs,
  Loaded,
  Note,
  Page,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { labourAddWorker, labourEditWorker, labourWorker } from './calls';

/**
 * `need` on the monthly gross matters beyond its message: an unset amount would otherwise become
 * the text "undefined" in `AddWorkerScreen`.
 */
const WORKER = {
  name: { label: 'Full Name *', kind: 'name', hint: 'Full name', need: 'Name is required' },
  id_number: { label: 'ID Number', hint: 'National ID' },
  phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
  type: {
    label: 'Worker Type',
    start: 'security',
    options: [
      { value: 'security', label: 'Security Guard' },
      { value: 'cleaning', label: 'Cleaner' },
    ],
  },
  monthly_gross: {
    label: 'Monthly Gross (KSh) *',
    kind: 'amount',
    hint: '20000',
    emptyIsUnset: true,
    need: 'Monthly gross is required',
  },
  nssf_number: { label: 'NSSF Number' },
  shif_number: { label: 'SHIF Number' },
  kra_pin: { label: 'KRA PIN', kind: 'capitals' },
  mpesa_phone: { label: 'M-Pesa Phone', kind: 'phone' },
  bank_name: { label: 'Bank Name' },
  bank_account: { label: 'Bank Account' },
  notes: { label: 'Notes', kind: 'note' },
} as const satisfies FieldSpecs;

/** A new guard or cleaner. */
export function AddWorkerScreen({ back }: ScreenProps) {
  // The request takes the gross as a text, so 20000 is sent as "20000".
  return (
    <Page title="Add Guard / Worker">
      <EntryForm
        fields={WORKER}
        call={labourAddWorker}
        entry={typed => ({ ...typed, monthly_gross: String(typed.monthly_gross) })}
        refused="Failed to create"
        button="Save Worker"
        onClose={back}
      />
    </Page>
  );
}

/**
 * Type and notes cannot be edited. They still reach the save, because `EditWorkerScreen` starts
 * from the stored worker.
 */
const { type: _, notes: __, ...ALSO_NEW } = WORKER;
/**
 * The spread has to come first, so that the entries after it replace the labels meant for a new
 * worker.
 */
const KNOWN = {
  ...ALSO_NEW,
  name: { ...WORKER.name, label: 'Full Name' },
  monthly_gross: { ...WORKER.monthly_gross, label: 'Monthly Gross (KSh)' },
  nssf_number: { label: 'NSSF' },
  shif_number: { label: 'SHIF' },
  status: {
    label: 'Status',
    options: [
      { value: 'active', label: 'Active' },
      { value: 'relief', label: 'Relief' },
      { value: 'suspended', label: 'Suspended' },
      { value: 'exited', label: 'Exited' },
    ],
  },
} as const satisfies FieldSpecs;

/** Puts a worker's record right, and says whether they still work. */
export function EditWorkerScreen({ id, back }: ScreenProps & { id: number }) {
  // Order matters in `entry`: the stored worker comes first and typed values override it. Status
  // falls back to the stored one when it is undefined. A gross left at 20000 goes back as the
  // number 20000, while one changed to 22000 is sent as the text "22000".
  const file = useLoad(labourWorker, { id });
  return (
    <Page title="Edit Worker">
      <Loaded load={file}>
        {({ worker }) =>
          worker ? (
            <EntryForm
              fields={KNOWN}
              record={worker}
              call={labourEditWorker}
              entry={({ status = worker.status, monthly_gross, ...typed }) => ({
                ...worker,
                ...typed,
                status,
                monthly_gross:
                  monthly_gross === worker.monthly_gross ? monthly_gross : String(monthly_gross),
              })}
              button="Save"
              onClose={back}
            />
          ) : (
            <Note>Worker not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
