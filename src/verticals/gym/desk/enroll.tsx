/*
 * Enrols a member and takes the first payment from one form. The screen loads the plans, fills in
 * a missing amount from the chosen plan's price and hands the entry to enrol, which makes two
 * calls in order, since the payment needs the new member's id. A failed payment does not fail the
 * enrolment: it comes back as a result without a receipt, and the done handler picks the next
 * screen from that.
 */
import { makeCall } from '../../../api/call';
import {
  EntryForm,
  failureText,
  join,
  Loaded,
  money,
  Note,
  notice,
  Page,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { isLost, within } from '../../../kit/failure';
import { gymPlans, type Method } from '../calls';
import { METHODS, planChoices, priceNote, shortDay } from '../looks';
import { gymMemberSave, gymPay, type NewMember, type Receipt } from './calls';

type Enrolment = NewMember & { amount: number; payment_method: Method };
/**
 * With a receipt the payment is recorded. Without one, isUnsure tells a payment that may have
 * arrived from one that failed.
 */
type Enrolled = { id: number; member_number: string; receipt?: Receipt; isUnsure?: boolean };

/** Together they end before the form gives up: it has to know that the member is saved. */
const SECONDS = 14;

/** Saves the member, then the first payment. Whoever is saved stays saved, also when the payment fails. */
const enrol = makeCall<Enrolment, Enrolled>(
  gymMemberSave,
  async ({ amount, payment_method, ...member }) => {
    // This stands outside the try: if the member cannot be saved, the error ends the whole call
    // and no payment is attempted. The payment gets its own 14 seconds, so both take about 28 at
    // most.
    const { id, member_number } = await within(SECONDS, signal => gymMemberSave(member, signal));
    // Read from member and not split off above, because both calls need the plan.
    const { plan_id } = member;
    const payment = { member_id: id, plan_id, amount, payment_method };
    try {
      const receipt = await within(SECONDS, signal => gymPay(payment, signal));
      return { id, member_number, receipt };
    } catch (error) {
      const isUnsure = isLost(error);
      // Whoever sends all of it again would enrol them twice.
      notice(
        isUnsure
          ? 'Member enrolled, and the payment may have arrived — look before you record it in Take Payment'
          : 'Member enrolled but payment failed — record payment separately in Take Payment',
        `${member.name}: ${failureText(error)}`,
      );
      // Returned and not thrown, so the form gets the id and number of the saved member and moves
      // on.
      return { id, member_number, isUnsure };
    }
  },
);

/**
 * Of these only the name carries a "need". The plan field is added in the screen, because its
 * options come from the loaded list.
 */
const FIELDS = {
  name: { label: 'Name', kind: 'name', need: 'Enter the name' },
  phone: { label: 'Phone', kind: 'phone', hint: 'Optional' },
  email: { label: 'Email', kind: 'email', hint: 'Optional' },
  id_number: { label: 'ID number', hint: 'Optional' },
  emergency_contact_name: { label: 'Emergency contact', kind: 'name', hint: 'Optional' },
  emergency_contact_phone: { label: 'Their phone', kind: 'phone', hint: 'Optional' },
  health_declaration: {
    label: 'Health declaration',
    kind: 'note',
    hint: 'Injuries, conditions, medicines',
  },
  parq_passed: { label: 'Fit to train', note: 'PAR-Q answered, no "yes" in it', kind: 'toggle' },
  referral_source: {
    label: 'How they found us',
    options: ['Walked in', 'A member', 'Social media', 'Other'],
    start: 'Walked in',
  },
} as const;

/** A new member, with the first payment in the same step. */
export function EnrollScreen({ go }: ScreenProps) {
  const plans = useLoad(gymPlans);
  return (
    <Page title="New member">
      <Loaded load={plans}>
        {({ plans: list = [] }) => {
          // Gives undefined while no plan is chosen, so the price below is then undefined too.
          const planOf = (id?: number) => list.find(plan => plan.id === id);
          return (
            <EntryForm
              fields={{
                ...FIELDS,
                plan_id: {
                  label: 'Plan',
                  options: planChoices(list),
                  need: 'Choose a plan',
                },
                amount: {
                  label: 'First payment (KSh)',
                  kind: 'amount',
                  hint: 'The price of the plan',
                },
                payment_method: { label: 'Paid by', options: METHODS, start: 'cash' },
              }}
              call={enrol}
              entry={typed => {
                // A typed amount wins over the price. For a plan at 3000, no amount gives 3000 and
                // a typed 1000 stays 1000, but a typed 0 is kept by ?? and turned down on the next
                // line.
                const amount = typed.amount ?? planOf(typed.plan_id)?.price;
                return amount ? { ...typed, amount } : 'Enter the first payment';
              }}
              button="Enrol and take the payment"
              refused="Could not enroll member"
              done={(
                { id, member_number, receipt, isUnsure },
                { name, amount, payment_method: method },
              ) => {
                // How long the membership runs tells whether the payment arrived.
                if (isUnsure) go('members');
                else if (!receipt) go('take', { member: id, amount, method });
                // Without a receipt the second part is undefined, which leaves just the name and
                // member number.
                return [
                  `${name} is enrolled · ${member_number}`,
                  receipt &&
                    join(
                      receipt.plan_name,
                      money(receipt.amount),
                      `runs to ${shortDay(receipt.new_expiry_date)}`,
                      `receipt ${receipt.receipt_number}`,
                    ),
                ];
              }}
            >
              {({ plan_id, amount = planOf(plan_id)?.price }) =>
                amount ? (
                  <Note>
                    {join(
                      `The first payment is ${money(amount)}`,
                      priceNote(amount, planOf(plan_id)),
                    )}
                  </Note>
                ) : null
              }
            </EntryForm>
          );
        }}
      </Loaded>
    </Page>
  );
}
