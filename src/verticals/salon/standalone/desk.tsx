/*
 * Covers the front desk: the day's appointments, and the checkout that records a finished visit.
 * The checkout turns a text draft into a typed `VisitEntry` and hands it to the save button only
 * when it is complete. The row and choice builders are exported so that other screens can present
 * visits, services, clients and payment methods in the same way.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  Note,
  Page,
  RecordList,
  readAmount,
  said,
  useDraft,
  useLoad,
  useSave,
  wordChoices,
} from '../../../kit';
import {
  type Client,
  type Method,
  type Service,
  salonStandaloneRecord,
  salonStandaloneServices,
  salonStandaloneToday,
  type Visit,
} from './calls';
import { Figures, kes, statePill } from './looks';

/**
 * Turns a visit into a list row. A missing or empty client name becomes "Client", and a missing
 * state gives no pill.
 */
export const visitRow = (visit: Visit) => ({
  key: visit.id,
  title: visit.client_name || 'Client',
  lines: [join(visit.service_name, visit.stylist_name, visit.time)],
  right: visit.amount ? kes(visit.amount) : undefined,
  pill: statePill(visit.state),
});

/** Who comes today, and how far the day is. */
export function AppointmentsScreen() {
  // The total falls back to the number of appointments loaded. Revenue shows a dash both for 0 and
  // for a missing value, whereas `done` is dropped if absent.
  const today = useLoad(salonStandaloneToday);
  return (
    <RecordList
      title="Today's schedule"
      load={today}
      rows={answer => answer.appointments}
      empty="No appointments today"
      head={({ total, done, revenue, appointments = [] }) => (
        <Figures
          stats={[
            { label: 'Total', value: total ?? appointments.length },
            { label: 'Done', value: done },
            { label: 'Revenue', value: revenue ? kes(revenue) : '—' },
          ]}
        />
      )}
      row={visitRow}
    />
  );
}

export const serviceChoices = (services: Service[]) =>
  choicesOf(services, ({ duration_min, price }) =>
    join(duration_min && `${duration_min} min`, kes(price)),
  );

export const clientChoices = (clients: Client[]) => choicesOf(clients, ({ phone }) => phone);

/**
 * `T` is inferred from the arguments, so a caller that lists only 'cash' and 'card' is not widened
 * to the whole of `Method`.
 */
export const methodsOf = <T extends Method>(...methods: T[]) => wordChoices(methods);

const METHODS = methodsOf('cash', 'mpesa', 'card', 'voucher');

/** Records a finished visit. */
export function CheckoutScreen() {
  const services = useLoad(salonStandaloneServices);
  // Service 0 stands for "none chosen yet". The cast keeps `method` open to the other choices
  // instead of a plain string.
  const { entry, bind, form } = useDraft(
    { name: '', service: 0, tip: '', method: 'cash' as Method },
    { stays: ['method'] },
  );
  const save = useSave(salonStandaloneRecord, {
    form,
    refused: 'Failed to save',
    done: () => {
      said('Visit recorded successfully');
    },
  });
  const tip = readAmount(entry.tip, 0);
  // Stays false until a service is chosen and the tip is valid. The client's name is no condition.
  // Service 4 with a tip of 50 gives `service_id: 4, tip: 50`, with the amount as a number rather
  // than the typed text.
  const visit = entry.service > 0 &&
    isValid(tip) && {
      client_name: entry.name,
      service_id: entry.service,
      stylist_id: null,
      payment_method: entry.method,
      tip,
    };
  return (
    <Page
      title="Checkout"
      footer={<Button label="Record Visit" busyLabel="Recording…" {...save.button(visit)} />}
    >
      <Field label="Client name" kind="name" hint="Client name (optional)" {...bind('name')} />
      <Loaded load={services}>
        {list =>
          list.length ? (
            <Choices label="Select service" options={serviceChoices(list)} {...bind('service')} />
          ) : (
            <Note>No services found</Note>
          )
        }
      </Loaded>
      <Field label="Tip (KES)" kind="amount" hint="0" {...bind('tip')} />
      <Choices label="Payment method" options={METHODS} {...bind('method')} />
    </Page>
  );
}
