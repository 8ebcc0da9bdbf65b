import {
  Button,
  ButtonRow,
  Choices,
  choicesOf,
  EntryForm,
  FormCard,
  type FormProps,
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  Pill,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  said,
  Tip,
  takeBack,
  useChosen,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  wasteArrears,
  wasteHousehold,
  wasteHouseholdAdd,
  wasteHouseholdSave,
  wasteHouseholds,
  wastePaymentBack,
  wasteZones,
} from './calls';
import { statusTone } from './looks';

/** Everybody whose waste is collected. */
export function Households({ go, me }: ScreenProps) {
  const households = useLoad(wasteHouseholds);
  const zones = useLoad(wasteZones);
  const [zone, filter] = useChosen<number>(0);
  return (
    <RecordList
      title="Households"
      add={
        may('business', me)
          ? {
              label: '+ Add Household',
              form: close => <HouseholdForm title="New Household" onClose={close} />,
            }
          : undefined
      }
      load={households}
      rows={answer => answer.households?.filter(one => !zone || one.zone_id === zone)}
      empty="No households found"
      search={{
        hint: 'Search households...',
        texts: one => [one.name, one.gate_ref, one.phone],
        none: 'No households found',
      }}
      head={answer => (
        <Loaded load={zones}>
          {({ zones = [] }) => (
            <Choices
              quiet
              label="Zone"
              options={[
                { value: 0, label: `All (${answer.households?.length ?? 0})` },
                ...choicesOf(zones),
              ]}
              value={zone}
              onChange={filter}
            />
          )}
        </Loaded>
      )}
      row={({ id, name, zone, gate_ref, status, balance }) => ({
        key: id,
        title: name,
        lines: [join(zone, gate_ref)],
        right: balance === undefined ? undefined : money(balance),
        under: status,
        underTone: statusTone(status),
        onPress: () => go('household', { household_id: id }),
      })}
    />
  );
}

interface HouseholdFormProps extends FormProps {
  title: string;
  /** The one to change. */
  household?: { id: number; zone_id?: number; fee_amount?: number };
}

function HouseholdForm({ household, ...form }: HouseholdFormProps) {
  const zones = useLoad(wasteZones);
  return (
    <Loaded load={zones}>
      {({ zones = [] }) => (
        <EntryForm
          {...form}
          record={household && { ...household, fee_amount: household.fee_amount || '' }}
          fields={{
            name: { label: 'Household name *', kind: 'name', need: 'Enter household name' },
            phone: { label: 'Phone (optional)', kind: 'phone' },
            zone_id: {
              label: 'Zone *',
              options: zones.map(({ id, name, fee_amount }) => ({
                value: id,
                label: `${name} (KSh ${fee_amount})`,
              })),
              need: 'Select a zone',
            },
            gate_ref: { label: 'Gate / plot reference (optional)' },
            fee_amount: {
              label: 'Fee override (blank = zone default)',
              kind: 'whole',
              ifEmpty: 0,
            },
          }}
          call={household ? wasteHouseholdSave : wasteHouseholdAdd}
          entry={typed => ({ household_id: household?.id as number, ...typed })}
          button="Save"
          done={(_, { name }) => [`${name} ${household ? 'updated' : 'added'}`]}
        />
      )}
    </Loaded>
  );
}

/** One household: what it owes, has paid, and when it was served. */
export function Household({ go, household_id, me }: ScreenProps & { household_id: number }) {
  const loaded = useLoad(wasteHousehold, { household_id }, { refused: 'Household not found' });
  const [open, setOpen] = useOpenHere();
  const back = useSave(wastePaymentBack, {
    done: () => said('The payment was taken back'),
  });
  const { household } = loaded.data ?? {};
  const corrects = may('business', me);
  return (
    <Page
      title={household?.name ?? 'Household'}
      action={
        household?.status ? (
          <Pill text={household.status.toUpperCase()} ink={statusTone(household.status)} />
        ) : null
      }
    >
      <Loaded load={loaded}>
        {({ household, payments = [], collections = [] }) =>
          household ? (
            <>
              <Lines
                lines={[
                  { label: 'Zone', value: household.zone },
                  { label: 'Gate/Plot', value: household.gate_ref || '-' },
                  { label: 'Phone', value: household.phone || '-' },
                  { label: 'Monthly Fee', value: money(household.fee) },
                  {
                    label: 'Balance',
                    value: money(household.balance),
                    tone: household.balance > 0 ? 'bad' : undefined,
                  },
                  { label: 'Paid Through', value: household.paid_through || '-' },
                  { label: 'Joined', value: household.join_date || '-' },
                ]}
              />
              <ButtonRow>
                <Button label="Record Payment" onPress={() => go('payment', { household_id })} />
                <Button
                  secondary
                  label="View Statement"
                  onPress={() => go('statement', { household_id })}
                />
              </ButtonRow>
              {open ? (
                <FormCard>
                  <HouseholdForm
                    title="Change Household"
                    household={{ id: household_id, ...household }}
                    onClose={() => setOpen(undefined)}
                  />
                </FormCard>
              ) : corrects ? (
                <Button secondary label="Change Household" onPress={() => setOpen('form')} />
              ) : null}
              <Rows
                label="Recent Payments"
                empty="No payments recorded"
                rows={payments.map(({ id, amount, method, reference, date, taken_back }) => ({
                  key: id,
                  title: money(amount),
                  lines: [join(method, reference)],
                  right: date,
                  struck: taken_back,
                  actions: [
                    corrects &&
                      !taken_back &&
                      takeBack(back, { id }, id, 'payment', `${money(amount)}, ${date}`),
                  ],
                }))}
              />
              <Rows
                label="Recent Collections"
                empty="No collections recorded"
                rows={collections.map(({ id, collected_by, date }) => ({
                  key: id,
                  title: `Collected by ${collected_by}`,
                  right: date,
                }))}
              />
            </>
          ) : (
            <Tip tone="bad" title="Household not found" />
          )
        }
      </Loaded>
    </Page>
  );
}

/** Who owes how much. */
export const Arrears = ({ go }: ScreenProps) => (
  <RecordList
    title="Arrears"
    load={useLoad(wasteArrears)}
    rows={answer => answer.households}
    empty="No arrears - all households are up to date!"
    search={{ hint: 'Search households...', texts: one => [one.name, one.zone, one.gate_ref] }}
    head={({ total = 0, by_zone = {} }) => (
      <Lines
        lines={[
          total > 0 && {
            label: 'Total Outstanding',
            value: money(total),
            tone: 'bad',
            strong: true,
          },
          ...Object.entries(by_zone).map(([label, owed]) => ({ label, value: money(owed) })),
        ]}
      />
    )}
    row={({ id, name, zone, gate_ref, months_overdue, balance }) => ({
      key: id,
      title: name,
      lines: [
        join(zone, gate_ref, months_overdue > 0 && `${plural(months_overdue, 'month')} overdue`),
      ],
      right: money(balance),
      rightTone: 'bad',
      onPress: () => go('household', { household_id: id }),
    })}
  />
);
