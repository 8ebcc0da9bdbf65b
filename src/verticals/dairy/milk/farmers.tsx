import {
  brand,
  Choices,
  colors,
  Field,
  FormButtons,
  type FormProps,
  formatNumber,
  join,
  RecordList,
  SectionLabel,
  said,
  shell,
  tw,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { dairyFarmerSave, dairyFarmers, type Farmer } from './calls';

const METHODS = waysToPay('mpesa', 'bank', 'cash');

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
  const form = (farmer: Partial<Farmer>, close: () => void) => (
    <FarmerForm farmer={farmer} reload={farmers.reload} onClose={close} />
  );
  return (
    <RecordList
      title="Farmers"
      add={{ label: '+ Add farmer', form: close => form({}, close) }}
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
        right: `${formatNumber(farmer.total_litres ?? 0)}L`,
        pill: STATUS[farmer.status ?? ''] ?? ACTIVE,
      })}
      open={form}
    />
  );
}

interface FarmerFormProps extends FormProps {
  farmer: Partial<Farmer>;
}

function FarmerForm({ farmer, reload, onClose }: FarmerFormProps) {
  const { entry, bind } = useDraft({
    farmer_id: farmer.id ?? 0,
    name: farmer.name ?? '',
    phone: farmer.phone ?? '',
    farmer_number: farmer.farmer_number ?? '',
    location: farmer.location ?? '',
    payment_method: farmer.payment_method ?? 'mpesa',
  });
  const save = useSave(dairyFarmerSave, {
    reload,
    done: ({ name, farmer_number }) => {
      said(join(`${name} ${farmer.id ? 'updated' : 'added'}`, farmer_number));
      onClose();
    },
  });
  return (
    <>
      <SectionLabel>{farmer.id ? 'Edit farmer' : 'Add farmer'}</SectionLabel>
      <Field label="Name *" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Phone *" kind="phone" hint="+254..." {...bind('phone')} />
      <Field label="Farmer number" hint="Auto-generated (e.g. F-001)" {...bind('farmer_number')} />
      <Field label="Route / Location" hint="e.g. Gatundu" {...bind('location')} />
      <Choices label="Payment method" options={METHODS} {...bind('payment_method')} />
      <FormButtons
        label="Save farmer"
        disabled={!entry.name.trim()}
        busy={save.sending()}
        onPress={() => save.send(entry)}
        onCancel={onClose}
      />
    </>
  );
}
