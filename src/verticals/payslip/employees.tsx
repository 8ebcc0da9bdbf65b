/*
 * Covers the register of employees, the details of one, and the form that adds or changes one. An
 * `employeeId` handed from screen to screen ties them together: a row opens the details, and these
 * pass it on to the form or to the certificate. The form takes the missing id as a sign that the
 * employee is new. Each screen loads for itself and passes on no record, only the id.
 */
import {
  Button,
  EntryForm,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../kit';
import {
  type Employee,
  payslipEmployee,
  payslipEmployeeCreate,
  payslipEmployees,
  payslipEmployeeUpdate,
} from './calls';

/**
 * Shared by the register and the details, so both use the same words.
 */
const status = (active: boolean) => (active ? 'Active' : 'Inactive');

/**
 * The register for the owner; rows fall back to "?" and "No phone" where a name or a phone is
 * missing.
 */
export const EmployeeRegisterScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Employees"
    action={<Button small label="+ Add employee" onPress={() => go('add-employee')} />}
    load={useLoad(payslipEmployees)}
    rows={answer => answer.employees}
    empty={'No employees yet. Tap "Add employee" to get started.'}
    search={{ hint: 'Search a name or phone', texts: ({ name, phone }) => [name, phone] }}
    row={({ id, name, phone, gross_salary, active }) => ({
      key: id,
      lead: (name || '?').charAt(0),
      title: name,
      lines: [phone || 'No phone'],
      right: money(gross_salary),
      under: status(active),
      underTone: active ? 'good' : 'bad',
      // Only the id goes along, so the details are loaded fresh and don't rely on the shorter
      // record of this list.
      onPress: () => go('employee-detail', { employeeId: id }),
    })}
  />
);

export function EmployeeDetailScreen({ employeeId, go }: ScreenProps & { employeeId: number }) {
  const detail = useLoad(payslipEmployee, { employee_id: employeeId });
  // The empty object stands in until the answer is there. Meanwhile the title is "Employee" and
  // there is no Edit button, which also holds when nobody is found.
  const { name } = detail.data?.employee ?? {};
  return (
    <Page
      title={name ?? 'Employee'}
      action={
        name && <Button small label="Edit" onPress={() => go('add-employee', { employeeId })} />
      }
    >
      <Loaded load={detail}>
        {({ employee }) => (employee ? <Details {...employee} /> : <Note>Employee not found</Note>)}
      </Loaded>
      <Button secondary label="P9A certificate" onPress={() => go('p9a', { employeeId })} />
    </Page>
  );
}

/**
 * The props are the employee's own fields, spread by the caller, not an object under a name.
 */
function Details(employee: Employee) {
  // Label and text in pairs, so that one place below turns an empty text into "--". The bank joins
  // two fields and is never empty, so it fills its own gaps: with an account of 123 and no bank
  // name it reads "-- / 123".
  const texts: [string, string][] = [
    ['Full name', employee.name],
    ['ID number', employee.id_number],
    ['KRA PIN', employee.kra_pin],
    ['NSSF number', employee.nssf_number],
    ['Phone', employee.phone],
    ['Email', employee.email],
    ['Gross salary', money(employee.gross_salary)],
    ['Bank', `${employee.bank_name || '--'} / ${employee.bank_account || '--'}`],
    ['Start date', employee.start_date],
    ['Status', status(employee.active)],
    ['Disability exempt', employee.disability_exempt ? 'Yes' : 'No'],
    ['Insurance premium', `${money(employee.insurance_premium)}/month`],
    ['Mortgage interest', `${money(employee.mortgage_interest)}/month`],
  ];
  return (
    <>
      <Lines lines={texts.map(([label, value]) => ({ label, value: value || '--' }))} />
      <Lines
        label="Voluntary deductions"
        lines={(employee.voluntary_deductions ?? []).map(({ id, name, amount }) => ({
          key: id,
          label: name,
          value: money(amount),
        }))}
      />
    </>
  );
}

/** A new employee, or what changed about one. */
export function AddEmployeeScreen({
  employeeId,
  goInstead,
}: ScreenProps & { employeeId?: number }) {
  // Loads nothing for a new employee. The hook is still called, as hooks must run in the same
  // order on each render.
  const detail = useLoad(payslipEmployee, employeeId ? { employee_id: employeeId } : null);
  const form = (employee?: Employee) => (
    <EntryForm
      fields={{
        name: { label: 'Full name *', kind: 'name', need: 'Name is required' },
        id_number: { label: 'ID number' },
        kra_pin: { label: 'KRA PIN', kind: 'reference' },
        nssf_number: { label: 'NSSF number' },
        phone: { label: 'Phone', kind: 'phone' },
        email: { label: 'Email', kind: 'email' },
        gross_salary: {
          label: 'Gross salary (KSh) *',
          kind: 'whole',
          need: 'Gross salary must be positive',
          emptyIsUnset: true,
        },
        bank_name: { label: 'Bank name' },
        bank_account: { label: 'Bank account' },
        start_date: { label: 'Start date (YYYY-MM-DD)' },
        insurance_premium: {
          label: 'Insurance premium (KSh/month)',
          kind: 'whole',
          start: 0,
          ifEmpty: 0,
        },
        mortgage_interest: {
          label: 'Mortgage interest (KSh/month)',
          kind: 'whole',
          start: 0,
          ifEmpty: 0,
        },
        disability_exempt: { label: 'Disability exemption', kind: 'toggle' },
      }}
      record={employee}
      call={employeeId ? payslipEmployeeUpdate : payslipEmployeeCreate}
      entry={typed => ({ ...typed, employee_id: employeeId })}
      button={employeeId ? 'Update employee' : 'Save employee'}
      refused="Failed to save employee"
      done={() => {
        // Leads back to the register after saving; the texts returned next are the message shown
        // about it.
        goInstead('employees');
        return ['Saved', employeeId ? 'Employee updated' : 'Employee added'];
      }}
    />
  );
  // Only a change waits for a load, so adding somebody doesn't depend on one.
  return (
    <Page title={employeeId ? 'Edit employee' : 'Add employee'}>
      {employeeId ? (
        <Loaded load={detail}>
          {({ employee }) => (employee ? form(employee) : <Note>Employee not found</Note>)}
        </Loaded>
      ) : (
        form()
      )}
    </Page>
  );
}
