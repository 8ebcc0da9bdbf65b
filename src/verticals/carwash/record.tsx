import { canWait, enqueue } from '../../core/offline/queue';
import { getStaff, hasRole, initialsOf } from '../../core/staff';
import {
  Button,
  Choices,
  colors,
  Field,
  failureText,
  formatAmount,
  Loaded,
  Note,
  notice,
  Page,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  useSave,
  useTimedNote,
} from '../../kit';
import { getServices, recordWash, type WashEntry } from './calls';

/** Records one washed vehicle in a few taps. */
export function RecordScreen({ go }: ScreenProps) {
  const services = useLoad(getServices, undefined, { keep: true });
  const staff = useLoad(getStaff, undefined, { keep: true });
  const [waits, showWaits] = useTimedNote();
  const washers = (staff.data ?? []).filter(person => hasRole(person, 'supervisor', 'attendant'));
  const [wash, bind, clear] = useDraft({
    plate: '',
    service: 0,
    attendant: washers.length === 1 ? (washers[0]?.id ?? 0) : 0,
    payment: '' as WashEntry['payment_status'] | '',
  });
  const save = useSave(recordWash, {
    done: () => {
      clear('plate', 'service', 'payment');
      go('today');
    },
    failed: ({ message, lost, business }, entry) => {
      if (!lost || !canWait()) return notice('Error', message);
      try {
        enqueue(entry, business);
        clear('plate', 'service', 'payment');
        showWaits(`${entry.plate.toUpperCase()} waits on this phone until there is a network.`);
      } catch (error) {
        notice('Error', failureText(error));
      }
    },
  });
  const { plate, service, attendant, payment } = wash;
  const record = () =>
    payment &&
    save.send({
      plate: plate.trim(),
      service_id: service,
      attendant_id: attendant,
      payment_status: payment,
    });

  return (
    <Page
      title="Record a wash"
      line="Plate, service, paid or not. Three taps."
      footer={
        <Button
          label="Record it"
          disabled={!plate.trim() || !service || !attendant || !payment}
          busy={save.sending()}
          onPress={record}
        />
      }
    >
      {waits ? <Tip title={waits} /> : null}
      <Field big label="Number plate" kind="capitals" hint="KDA 123A" {...bind('plate')} />
      <Loaded load={services}>
        {list => (
          <Choices
            label="Service"
            {...bind('service')}
            options={list.map(({ id, name, price }) => ({
              value: id,
              label: name,
              sub: formatAmount(price ?? 0),
            }))}
          />
        )}
      </Loaded>
      <Choices
        label="Payment"
        {...bind('payment')}
        options={[
          { value: 'paid', label: 'Paid', fill: colors.primary },
          { value: 'unpaid', label: 'Not paid', fill: colors.ink },
        ]}
      />
      <Loaded load={staff}>
        {() =>
          washers.length > 1 ? (
            <Choices
              label="Who washed it"
              {...bind('attendant')}
              options={washers.map(person => ({
                value: person.id,
                label: person.name,
                sub: person.role,
                initials: initialsOf(person),
              }))}
            />
          ) : washers.length === 0 ? (
            <Note>Nobody here washes cars yet. The owner adds people under Staff.</Note>
          ) : null
        }
      </Loaded>
      <Note>
        "Not paid" is a first-class outcome, not an error. Most of the money in this yard is
        collected later.
      </Note>
    </Page>
  );
}
