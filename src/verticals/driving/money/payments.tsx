/*
 * Takes a payment from one student and shows what came in during the day. The typed text becomes a
 * number, and together with the chosen student it becomes the request body, or nothing while
 * either is unusable. Once a payment is booked, its receipt and new balance are announced, and the
 * form is replaced by the takings or by the student's profile. The takings screen only formats the
 * sums it receives.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Loaded,
  may,
  money,
  Overpaid,
  Page,
  Picker,
  Rows,
  readAmount,
  type ScreenProps,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { dotted } from '../looks';
import { drivingStudents, studentsFor } from '../students/calls';
import { drivingPay, drivingTakings, type PaymentMethod } from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'bank');

/** Takes a fee from a student and tells what is left to pay. */
export function TakePaymentScreen({
  goInstead,
  me,
  student_id,
}: ScreenProps & { student_id?: number }) {
  const students = useLoad(drivingStudents, studentsFor(student_id));
  // The draft belongs to the student it was begun for. Naming that field keeps an amount typed for
  // one student from being booked on another after a change in the picker.
  const { entry, bind, form } = useDraft(
    {
      student: student_id,
      amount: '',
      method: 'cash' as PaymentMethod,
      ref: '',
    },
    { about: 'student' },
  );
  const save = useSave(drivingPay, {
    form,
    // The id comes from the request that was sent, so the profile that opens is that of the
    // student who paid. The takings need the day right, and whoever lacks it goes to the profile
    // instead.
    done: ({ receipt_ref, balance_owed }, { student_id: id }) => {
      said('Payment Recorded', `Receipt: ${receipt_ref}\nBalance: ${money(balance_owed)}`);
      if (may('day', me)) goInstead('DailyTakings');
      else goInstead('StudentProfile', { id });
    },
  });
  // Undefined until the list has loaded and a student in it is chosen. The overpayment check and
  // the request both wait for this.
  const student = students.data?.find(({ id }) => id === entry.student);
  const amount = readAmount(entry.amount);
  // The order of the tests matters: the amount is compared with 0 only once it is known to be
  // valid. "1,500" gives a body with 1500, while "0" is readable but gives none and brings up the
  // note under the field.
  const payment = student &&
    isValid(amount) &&
    amount > 0 && { student_id: student.id, amount, method: entry.method, ref: entry.ref };
  return (
    <Page
      title="Take Payment"
      footer={
        <>
          {student && isValid(amount) ? (
            <Overpaid amount={amount} owed={student.balance_owed} />
          ) : null}
          <Button label="Record Payment" {...save.button(payment, student?.id)} />
        </>
      }
    >
      <Loaded load={students}>
        {list => (
          <Picker
            label="Student *"
            hint="Search..."
            {...bind('student')}
            options={choicesOf(list, ({ balance_owed }) => `Owes ${money(balance_owed)}`)}
          />
        )}
      </Loaded>
      <Field
        big
        label="Amount (KSh) *"
        kind="amount"
        hint="0"
        note={amount === 0 ? 'A payment is more than 0' : undefined}
        {...bind('amount')}
      />
      <Choices label="Payment Method" options={METHODS} {...bind('method')} />
      <Field label="Reference" hint="M-Pesa code, receipt #..." {...bind('ref')} />
    </Page>
  );
}

/** The fees that came in today, how, and who took them. */
export function DailyTakingsScreen({ go }: ScreenProps) {
  // Either list may be absent and then counts as empty. With no takers their section disappears,
  // while the payments section stays and says that there were none. Parts that a payment lacks are
  // skipped by dotted, so cash without a reference reads "cash . Brian Otieno".
  const day = useLoad(drivingTakings);
  return (
    <Page title="Daily Takings">
      <Loaded load={day}>
        {({ total, cash, mpesa, by_person = [], payments = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Total', value: money(total) },
                { label: 'Cash', value: money(cash) },
                { label: 'M-Pesa', value: money(mpesa) },
              ]}
            />
            {by_person.length ? (
              <Rows
                label="By Person"
                rows={by_person.map(({ name, amount }) => ({ title: name, right: money(amount) }))}
              />
            ) : null}
            <Rows
              label="Payments"
              empty="No payments today."
              rows={payments.map(payment => ({
                key: payment.id,
                title: payment.student_name,
                lines: [dotted(payment.method, payment.reference, payment.recorded_by)],
                right: money(payment.amount),
                // Opens the student who paid, so it must not use the payment's own id.
                onPress: () => go('StudentProfile', { id: payment.student_id }),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
