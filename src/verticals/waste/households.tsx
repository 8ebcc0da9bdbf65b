/*
 * Lists households, adds one, shows one in full and lists those that owe. Rows of both lists open
 * the 'household' screen with a household_id, and that screen hands the same id on to 'payment'
 * and 'statement'. Only the id travels; each screen loads its own data. What a person may not see
 * can be absent from an answer, so several sums are tested before they are shown.
 */
import {
  Button,
  ButtonRow,
  Choices,
  choicesOf,
  EntryForm,
  type FormProps,
  humanize,
  join,
  Lines,
  Loaded,
  labelOf,
  may,
  money,
  Page,
  Pill,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  Tip,
  useChosen,
  useLoad,
} from '../../kit';
import {
  METHODS,
  wasteArrears,
  wasteHousehold,
  wasteHouseholdAdd,
  wasteHouseholds,
  wasteZones,
} from './calls';
import { statusTone } from './looks';

/** Everybody whose waste is collected. */
export function HouseholdsScreen({ go, me }: ScreenProps) {
  // Asked without a zone, so the answer covers all zones and the chips only filter what is already
  // loaded. The count in "All (…)" is taken from the unfiltered answer and stays the same
  // whichever zone is chosen.
  const households = useLoad(wasteHouseholds);
  // Wrapped in a Loaded of its own around the chips alone, so the rows do not depend on it.
  const zones = useLoad(wasteZones);
  // 0 stands for all zones: `!zone` then lets every row through, while 2 keeps the rows whose
  // zone_id is 2. No real zone may have the id 0. The `zone` taken apart in `row` is another
  // thing, the text that comes with the household.
  const [zone, filter] = useChosen<number>(0);
  return (
    <RecordList
      title="Households"
      add={{
        label: '+ Add Household',
        // `me` goes along because the form decides by it whether to offer the fee override.
        form: close => <HouseholdForm me={me} onClose={close} />,
      }}
      load={households}
      rows={answer => answer.households?.filter(one => !zone || one.zone_id === zone)}
      empty="No households found"
      search={{
        hint: 'Search households...',
        // The zone is not searched here; the chips narrow by it, and both narrowings apply
        // together.
        texts: one => [one.name, one.gate_ref],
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
        // The param must be called household_id, the name that the screen table lists under `ids`
        // and that HouseholdScreen takes as a prop.
        onPress: () => go('household', { household_id: id }),
      })}
    />
  );
}

/** Whoever is on the road signs people up; a fee of their own is the office's. */
function HouseholdForm({ me, onClose }: FormProps & Pick<ScreenProps, 'me'>) {
  // The form waits for the zones, since they are its choices. A zone whose fee is not in the
  // answer shows its name alone. The override always goes out as a number: blank gives 0 through
  // `ifEmpty`, and a field hidden from this person gives 0 through the default in `entry`. 0 means
  // that the zone's own fee applies.
  const zones = useLoad(wasteZones);
  return (
    <Loaded load={zones}>
      {({ zones = [] }) => (
        <EntryForm
          title="New Household"
          fields={{
            name: { label: 'Household name *', kind: 'name', need: 'Enter household name' },
            phone: { label: 'Phone (optional)', kind: 'phone' },
            zone_id: {
              label: 'Zone *',
              options: zones.map(({ id, name, fee_amount }) => ({
                value: id,
                label: fee_amount === undefined ? name : `${name} (KSh ${fee_amount})`,
              })),
              need: 'Select a zone',
            },
            gate_ref: { label: 'Gate / plot reference (optional)' },
            fee_amount: {
              label: 'Fee override (blank = zone default)',
              kind: 'whole',
              ifEmpty: 0,
              when: may('business', me),
            },
          }}
          call={wasteHouseholdAdd}
          entry={({ fee_amount = 0, ...typed }) => ({ ...typed, fee_amount })}
          button="Save"
          tells
          done={(_, { name }) => [`${name} added`]}
          onClose={onClose}
        />
      )}
    </Loaded>
  );
}

/** One household: what it owes, has paid, and when it was served. */
export function HouseholdScreen({ go, household_id }: ScreenProps & { household_id: number }) {
  // There are two ways to end at "Household not found": the call is refused, or it answers without
  // a household and the Tip at the bottom says so.
  const loaded = useLoad(wasteHousehold, { household_id }, { refused: 'Household not found' });
  // The title and the pill stand outside Loaded, so they are drawn before there is an answer and
  // need these fallbacks. Inside Loaded the household of the answer hides this one. There `||`
  // turns an empty text as well as a missing one into "-", and only a balance above 0 is toned
  // 'bad', so a household that has paid ahead is not marked.
  const { household } = loaded.data ?? {};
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
              <Rows
                label="Recent Payments"
                empty="No payments recorded"
                rows={payments.map(({ id, amount, method, reference, date }) => ({
                  key: id,
                  title: money(amount),
                  lines: [join(labelOf(METHODS, method) ?? humanize(method), reference)],
                  right: date,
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
export const ArrearsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Arrears"
    load={useLoad(wasteArrears)}
    rows={answer => answer.households}
    empty="No arrears - all households are up to date!"
    emptyTone="good"
    search={{ hint: 'Search households...', texts: one => [one.name, one.zone] }}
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
    row={({ id, name, zone, months_overdue, balance }) => ({
      key: id,
      title: name,
      lines: [join(zone, months_overdue > 0 && `${plural(months_overdue, 'month')} overdue`)],
      right: money(balance),
      rightTone: 'bad',
      // Opens the same screen as the household list does. A household with months_overdue 0 passes
      // false to `join` instead of the phrase, so its line is the zone alone. In the head, a
      // missing total counts as 0 and drops its line in the same way.
      onPress: () => go('household', { household_id: id }),
    })}
  />
);
