/*
 * Takes a plate, a service, a payment state and a washer, and hands the finished entry to the
 * outbox. Services and staff come from one load, and the ids held in the draft are looked up in
 * those lists on each render. The button gets an entry only when all four parts are there, and a
 * truthy answer after saving leads to Today.
 */
import { useOutbox } from '../../core/offline/useOutbox';
import { hasRole, initialsOf } from '../../core/staff';
import {
  Button,
  Choices,
  colors,
  Field,
  join,
  Loaded,
  Note,
  Page,
  type ScreenProps,
  useDraft,
  useLoad,
} from '../../kit';
import { carwashChoices, carwashRecord, type WashEntry } from './calls';
import { serviceChoices } from './services';

/** Records one washed vehicle in a few taps. */
export function RecordScreen({ go }: ScreenProps) {
  const choices = useLoad(carwashChoices, undefined, { keep: true });
  const {
    entry: wash,
    bind,
    form,
  } = useDraft(
    {
      plate: '',
      service: 0,
      attendant: 0,
      payment: '' as WashEntry['payment_status'] | '',
    },
    // Whoever washed this car often washes the next one.
    { stays: ['attendant'] },
  );
  // Until the choices are there both lists are empty, so no service or washer is found and no
  // entry can form.
  const { services = [], staff = [] } = choices.data ?? {};
  // Who was chosen may have left the lists since.
  const service = services.find(({ id }) => id === wash.service);
  const save = useOutbox(carwashRecord, {
    form,
    title: ({ plate }) => join(plate, service?.name),
    done: answer => {
      if (answer) go('today');
    },
  });

  const washers = staff.filter(person => hasRole(person, 'supervisor', 'attendant'));
  const plate = wash.plate.trim();
  // A sole washer is taken whatever the draft holds, as no choice is drawn then. With several, the
  // chosen id still has to be in the list; with none, the result is undefined and no entry forms.
  const washer = washers.length > 1 ? washers.find(({ id }) => id === wash.attendant) : washers[0];
  // The chain stops at the first part that is missing, and the button then gets that falsy value.
  // Plate KDA 123A with service 2, washer 5 and paid gives service_id 2, attendant_id 5 and
  // payment_status paid next to the plate.
  const entry = plate &&
    service &&
    washer &&
    wash.payment && {
      plate,
      service_id: service.id,
      attendant_id: washer.id,
      payment_status: wash.payment,
    };

  return (
    <Page
      title="Record a wash"
      line="Plate, service, paid or not. Three taps."
      footer={<Button label="Record it" {...save.button(entry)} />}
    >
      <Field
        big
        label="Number plate"
        kind="capitals"
        hint="KDA 123A"
        disabled={save.sending()}
        {...bind('plate')}
      />
      <Loaded load={choices}>
        {() => (
          <>
            <Choices label="Service" {...bind('service')} options={serviceChoices(services)} />
            <Choices
              label="Payment"
              {...bind('payment')}
              options={[
                { value: 'paid', label: 'Paid', fill: colors.primary },
                { value: 'unpaid', label: 'Not paid', fill: colors.ink },
              ]}
            />
            {washers.length > 1 ? (
              <Choices
                label="Who washed it"
                {...bind('attendant')}
                options={washers.map(person => ({
                  value: person.id,
                  label: person.name,
                  sub: person.role,
                  initials: initialsOf(person),
                  of: person,
                }))}
              />
            ) : washers.length === 0 ? (
              <Note>Nobody here washes cars yet. The owner adds people under Staff.</Note>
            ) : null}
          </>
        )}
      </Loaded>
      <Note>
        "Not paid" is a first-class outcome, not an error. Most of the money in this yard is
        collected later.
      </Note>
    </Page>
  );
}
// Names the call that the screen loads as its choices, so a change of call concerns both places.
RecordScreen.needs = [carwashChoices];
