/*
 * Records a new wash from a form that asks for plate, vehicle, service, washer and payment. The
 * draft keeps ids, which are looked up again in the loaded lists on each render, and the results
 * feed both the price on screen and the wash to be sent. Saving goes through an outbox, so a wash
 * can be taken in without a connection and wait on the phone.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import { hasRole } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  join,
  Loaded,
  money,
  Page,
  readOpen,
  said,
  Tip,
  useDraft,
  useLoad,
  waysToPay,
} from '../../../kit';
import { getChoices } from '../calls';
import { carwashClasses, carwashRecord, type PaymentStatus, plateOf, priceOf } from './calls';

/** Takes a car in: what it is, what it gets, and what that costs. */
export function RecordWash() {
  const choices = useLoad(getChoices, undefined, { keep: true });
  const kinds = useLoad(carwashClasses, undefined, { keep: true });
  const { entry, bind, clear } = useDraft(
    { plate: '', kind: 0, service: 0, washer: 0, payment: '' as PaymentStatus | '' },
    // Whoever washed this car often washes the next one.
    { stays: ['washer'] },
  );
  // Until the choices are loaded both lists are empty, so the lookups below find nothing and no
  // wash can be put together.
  const { services = [], staff = [] } = choices.data ?? {};
  // The chosen washer is searched for in this narrowed list, so a person who no longer has a
  // fitting role drops out of the entry as well.
  const washers = staff.filter(person => hasRole(person, 'supervisor', 'attendant'));
  // The cleaned plate is what gets checked and sent; the field goes on showing the entry of the
  // draft.
  const plate = plateOf(entry.plate);
  // Who or what was chosen may have left the lists since.
  const kind = kinds.data?.find(({ id }) => id === entry.kind);
  const service = services.find(({ id }) => id === entry.service);
  const washer = washers.find(({ id }) => id === entry.washer);
  const { payment } = entry;

  // The callbacks get the wash that was sent, which matters because the form may already hold the
  // next car when they speak of its plate.
  const save = useOutbox(carwashRecord, {
    title: wash => join(wash.plate, service?.name, kind?.name),
    done: (answer, wash) => {
      // Clears in both cases, sent or waiting, so the next car can be entered at once; the washer
      // stays chosen.
      clear();
      // No answer means the wash has not been sent yet. It returns here, as there is no amount to
      // announce and nothing new to read.
      if (!answer) return said(`${wash.plate} waits on this phone until it can be sent.`);
      // Quotes the amount from the answer, not the price worked out on this screen, which may rest
      // on an older price list.
      said(`${wash.plate} recorded`, `${money(answer.amount)}. It is in the queue.`);
      // Prices may have changed since this screen was opened.
      readOpen();
    },
  });

  // The chain of && in the footer yields a wash only when all five parts are there; otherwise the
  // button gets a falsy value. The services show a price once a vehicle is chosen, since priceOf
  // needs both.
  return (
    <Page
      title="New job"
      footer={
        <Button
          icon="plus"
          label="Record it"
          {...save.button(
            plate &&
              kind &&
              service &&
              washer &&
              payment && {
                plate,
                service_id: service.id,
                class_id: kind.id,
                attendant_id: washer.id,
                payment_status: payment,
              },
          )}
        />
      }
    >
      <Field big label="Number plate" kind="capitals" hint="KDA 123A" {...bind('plate')} />
      <Loaded load={kinds}>
        {list => <Choices label="Vehicle" options={choicesOf(list)} {...bind('kind')} />}
      </Loaded>
      <Loaded load={choices}>
        {() => (
          <>
            <Choices
              label="Service"
              options={choicesOf(services, one => kind && money(priceOf(one, kind)))}
              {...bind('service')}
            />
            <Choices label="Washed by" options={choicesOf(washers)} {...bind('washer')} />
          </>
        )}
      </Loaded>
      <Choices
        label="Payment"
        options={[...waysToPay('cash', 'mpesa'), { value: 'not_paid', label: 'Not paid' }]}
        {...bind('payment')}
      />
      {kind && service ? (
        <Tip title={money(priceOf(service, kind))} body={join(service.name, kind.name)} />
      ) : null}
    </Page>
  );
}
// Names the same two calls that the screen loads at its top; a further list loaded there belongs
// here too.
RecordWash.needs = [getChoices, carwashClasses];
