/*
 * Covers the riders of the fleet: the list with its form for adding one, a sample form,
 * statements, advances, guarantors and exits. Two lists lead to the same statement page, handing
 * over the rider's id, which that page uses to load its entries. Apart from the form in the rider
 * list, the screens save nothing. They are mostly a load handed to RecordList, with the row shapes
 * and fallbacks set here.
 */
import {
  Button,
  EntryForm,
  type FormProps,
  join,
  may,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  useFields,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { quietPill } from '../looks';
import { bodaRiders, type Rider } from '../riders/calls';
import { isActive, RIDER_SEARCH } from '../riders/picker';
import {
  bodaStandaloneAdvances,
  bodaStandaloneGuarantors,
  bodaStandaloneRiderSave,
  bodaStandaloneRidersExited,
  bodaStandaloneStatement,
} from './calls';

/**
 * Compares with undefined so that a target of 0 is still shown; a plain truth test would hide it.
 * Without a target only the plate is left.
 */
const terms = ({ bike_plate, daily_target }: Pick<Rider, 'bike_plate' | 'daily_target'>) =>
  join(bike_plate, daily_target !== undefined && `Target ${money(daily_target)}/day`);

/** Who rides for the fleet. */
export function RidersScreen({ link, me }: ScreenProps) {
  const riders = useLoad(bodaRiders);
  // The add button depends on the 'business' right of the current user. An active rider gets no
  // pill, so only the exceptions stand out.
  return (
    <RecordList
      title="Riders"
      add={
        may('business', me) && {
          label: '+ Add rider',
          // The form receives close as its onClose, so the list decides what closing means.
          form: close => <RiderForm onClose={close} />,
        }
      }
      load={riders}
      rows={answer => answer.riders}
      empty="No riders yet"
      search={RIDER_SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [terms(rider), rider.phone],
        pill: isActive(rider) ? undefined : quietPill(rider.status ?? ''),
        onPress: link('rider-statement', { id: rider.id }),
      })}
    />
  );
}

/**
 * The form props are spread first, so the fields, call and texts given below win over anything of
 * the same name passed in.
 */
function RiderForm(form: FormProps) {
  // One text for the three required fields, so it names them all. Phone carries no need and may
  // stay empty.
  const need = 'Name, plate and daily target are required.';
  return (
    <EntryForm
      {...form}
      fields={{
        name: { label: 'Name', kind: 'name', need },
        phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
        bike_plate: { label: 'Bike plate', kind: 'capitals', hint: 'KMFA 123B', need },
        daily_target: { label: 'Daily target (KSh)', kind: 'whole', hint: '450', need },
      }}
      call={bodaStandaloneRiderSave}
      button="Save rider"
      refused="Could not save rider"
      done={(_, { name }) => [`${name} added`]}
    />
  );
}

/**
 * Serves as both hint and starting value, so the terms are filled in from the start and the hint
 * shows the same wording if they are wiped.
 */
const TERMS = 'Hire purchase · KSh 450 a day';

/** Shows how a rider is taken on, and takes nobody on. */
export function NewRiderScreen() {
  // There is no call behind these fields. What is typed only ends up in the notice that the button
  // shows.
  const { fields, typed } = useFields({
    name: { label: 'His name', kind: 'name', hint: 'Daniel Muli', big: true },
    phone: { label: 'Phone', kind: 'phone', hint: '0700 100 200' },
    id_number: { label: 'ID number', kind: 'digits', hint: '2•••••8' },
    bike: { label: 'Which bike', kind: 'capitals', hint: 'KMFA 123B · Boxer' },
    terms: { label: 'Terms', hint: TERMS, start: TERMS },
    guarantor: { label: 'Guarantor — name and phone', hint: 'Ruth Muli · 0700 100 300' },
  });
  const { name, phone, bike, terms } = typed;
  // Takes what stands before the first dot: 'Ruth Muli · 0700 100 300' gives 'Ruth Muli ' and is
  // trimmed later in the notice. Without a dot the whole text counts as the name.
  const [guarantor = ''] = typed.guarantor.split('·');
  // This is a string and not a boolean, which is enough for the label and the negated disabled
  // flag. The bike is not required, and the notice leaves its part out when it is empty.
  const isReady = name && phone && typed.guarantor;
  return (
    <Page title="New rider">
      <Note>Sample data: this form shows how it works and saves nothing.</Note>
      {fields}
      <Button
        icon="plus"
        label={isReady ? 'Add him and start the handover' : 'Name, phone and guarantor first'}
        disabled={!isReady}
        onPress={() =>
          said(
            'Sample data: nothing was saved',
            `${name} added on ${terms}${bike && `, on ${bike}`}. Guarantor ${guarantor.trim()} is on the agreement. Handover next.`,
          )
        }
      />
      <Tip
        title="The guarantor is not paperwork"
        body="He is the one you call when the rider stops answering. Phone him before the bike leaves the yard."
      />
    </Page>
  );
}

/** Whose statement it is to be. */
export function StatementsScreen({ go }: ScreenProps) {
  const riders = useLoad(bodaRiders);
  // Same call, search and row key as the rider list, but without pills: riders who are not active
  // can be opened here just the same.
  return (
    <RecordList
      title="Statements"
      line="Select a rider to view their statement"
      load={riders}
      rows={answer => answer.riders}
      empty="No riders yet"
      search={RIDER_SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [terms(rider)],
        right: '›',
        // go moves at once, so it has to sit inside a function. In the rider list, link is called
        // while the row is built and its result is the handler.
        onPress: () => go('rider-statement', { id: rider.id }),
      })}
    />
  );
}

/** What one rider has paid, and what is left. */
export function RiderStatementScreen({ id }: { id: number }) {
  const statement = useLoad(bodaStandaloneStatement, { rider_id: id });
  // The rider comes with the statement itself, so title and line fall back until it has loaded.
  const { rider } = statement.data ?? {};
  // The balance shows an amount only above zero: 400 is shown as a warning, while 0, a missing
  // figure or a negative one reads as Clear. In the rows, id is that of the entry and hides the
  // rider's id, and a method other than 'mpesa' reads as Cash.
  return (
    <RecordList
      title={rider?.name ?? 'Statement'}
      line={rider && terms(rider)}
      load={statement}
      rows={answer => answer.entries}
      empty="No remittances recorded yet"
      head={({ total_paid, total_expected, balance = 0 }) => (
        <StatGrid
          stats={[
            { label: 'Paid', value: money(total_paid), tone: 'good' },
            { label: 'Expected', value: money(total_expected) },
            balance > 0
              ? { label: 'Balance', value: money(balance), tone: 'warn' }
              : { label: 'Balance', value: 'Clear', tone: 'good' },
          ]}
        />
      )}
      row={({ id, date, method, notes, amount }) => ({
        key: id,
        title: date,
        lines: [join(method === 'mpesa' ? 'M-Pesa' : 'Cash', notes)],
        right: money(amount),
        rightTone: 'good',
      })}
    />
  );
}

/** What riders were given ahead, and pay back day by day. */
export function AdvancesScreen() {
  const advances = useLoad(bodaStandaloneAdvances);
  // The head appears only while something is outstanding. Each row shows the full advance and the
  // daily deduction in its line, with the balance on the right, toned as a warning as long as the
  // advance is active.
  return (
    <RecordList
      title="Advances"
      load={advances}
      rows={answer => answer.advances}
      empty="No advances"
      head={({ total_active = 0 }) =>
        total_active > 0 ? (
          <Tip tone="warn" title={wholeMoney(total_active)} body="Active advances outstanding" />
        ) : null
      }
      row={({ id, rider_name, amount, daily_deduction, state, balance }) => ({
        key: id,
        title: rider_name,
        lines: [`${money(amount)} · ${money(daily_deduction)}/day · ${state}`],
        right: money(balance),
        rightTone: state === 'active' ? 'warn' : 'good',
      })}
    />
  );
}

/** Who stands for whom. */
export function GuarantorsScreen() {
  const guarantors = useLoad(bodaStandaloneGuarantors);
  // The ID label is added only when there is a number, so it never stands alone.
  return (
    <RecordList
      title="Guarantors"
      load={guarantors}
      empty="No guarantors registered"
      row={({ id, name, phone, rider_name, relationship, id_number }) => ({
        key: id,
        title: join(name, phone),
        lines: [join(`For ${rider_name}`, relationship, id_number && `ID ${id_number}`)],
      })}
    />
  );
}

/** Who has left the fleet. */
export function ExitsScreen() {
  const riders = useLoad(bodaStandaloneRidersExited);
  // These rows have no onPress, so a statement can't be opened from here. An empty phone is
  // replaced by words to keep the line from being blank.
  return (
    <RecordList
      title="Exits"
      load={riders}
      empty="No riders have exited"
      row={({ id, name, phone }) => ({ key: id, title: name, lines: [phone || 'No phone'] })}
    />
  );
}
