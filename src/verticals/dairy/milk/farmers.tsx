/*
 * Lists the farmers with a search, and uses one form for adding and for changing. RecordList
 * decides when that form is open and hands it a function to close it, so the screen keeps no state
 * of its own for this. Whether the farmer has an id settles the title, the message and the
 * farmer_id that is sent.
 */
import { EntryForm, join, type PillLook, RecordList, useLoad, waysToPay } from '../../../kit';
import { litres } from '../looks';
import { dairyFarmerSave, dairyFarmers, type Farmer } from './calls';

/**
 * Used for the form's choices and for the label in each row, so both call a method the same.
 */
const METHODS = waysToPay('mpesa', 'bank', 'cash');

/**
 * Also the pill for a farmer whose status is missing or not listed below.
 */
const ACTIVE = { text: 'Active', ink: 'good' };
const STATUS: Record<string, PillLook> = {
  active: ACTIVE,
  dormant: { text: 'Dormant', ink: 'warn' },
  suspended: { text: 'Suspended', ink: 'bad' },
  exited: { text: 'Exited' },
};

/** The farmers who deliver to the centre: find one, add one, put one right. */
export function FarmersScreen() {
  const farmers = useLoad(dairyFarmers);
  // Opened with {} it sends farmer_id 0, which marks a new farmer; opened with farmer 17 it sends
  // 17.
  const form = (farmer: Partial<Farmer>, close: () => void) => (
    <EntryForm
      title={farmer.id ? 'Edit farmer' : 'Add farmer'}
      record={farmer}
      fields={{
        name: { label: 'Name *', kind: 'name', hint: 'Full name', need: 'Name is required' },
        phone: { label: 'Phone *', kind: 'phone', hint: '+254...' },
        farmer_number: { label: 'Farmer number', hint: 'Auto-generated (e.g. F-001)' },
        location: { label: 'Route / Location', hint: 'e.g. Gatundu' },
        payment_method: { label: 'Payment method', options: METHODS, start: 'mpesa' },
      }}
      call={dairyFarmerSave}
      entry={typed => ({ farmer_id: farmer.id ?? 0, ...typed })}
      button="Save farmer"
      done={({ name, farmer_number }) => [
        join(`${name} ${farmer.id ? 'updated' : 'added'}`, farmer_number),
      ]}
      onClose={close}
    />
  );
  // The add button calls form with an empty farmer, while a row goes through `open` and passes its
  // own record.
  return (
    <RecordList
      title="Farmers"
      add={{ label: '+ Add farmer', form: close => form({}, close) }}
      load={farmers}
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
        right: litres(farmer.total_litres),
        pill: STATUS[farmer.status ?? ''] ?? ACTIVE,
      })}
      open={form}
    />
  );
}
