/*
 * Records a parcel from a sender, a receiver, a zone and a service. The ids of the three choices
 * sit in one draft, the receiver's fields in a second form, and readParcel brings both together
 * into either a complaint or the entry to send. A saved parcel is remembered by its tracking
 * number, which is then looked up among today's parcels to tell the fee the server set. A new
 * sender can be added in place and is chosen at once.
 */
import { useEffect, useState } from 'react';
import {
  Button,
  Choices,
  choicesOf,
  colors,
  EntryForm,
  FormCard,
  type FormProps,
  join,
  Lines,
  Link,
  Loaded,
  money,
  Note,
  Page,
  Picker,
  said,
  useDraft,
  useFields,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  courierAddSender,
  courierRecord,
  courierSenders,
  courierServices,
  courierToday,
  courierZones,
} from './calls';
import { codLine } from './looks';

/**
 * Both phone fields start with this, so a field nobody touched isn't empty. That is why isPhone
 * measures length: "+254" has 4 characters and fails, "+25471234" has 9 and still fails,
 * "+254712345" has 10 and passes.
 */
const PREFIX = '+254';
/** The prefix and six more digits are the shortest number. */
const isPhone = (text: string) => text.length >= 10;

/** Takes a parcel in at the counter. The next one of the same sender needs only its receiver. */
export function RecordScreen() {
  const senders = useLoad(courierSenders);
  const zones = useLoad(courierZones);
  const services = useLoad(courierServices);
  const [adding, add] = useOpenHere();
  // Holds ids, with 0 for nothing chosen, which is also what the picker's onChange writes when it
  // gets no id. A zone, service or sender with id 0 could not be told from no choice.
  const { entry, bind, edit } = useDraft({ sender: 0, zone: 0, service: 0 });
  const receiver = useFields({
    receiver_name: {
      label: 'Receiver',
      kind: 'name',
      need: "Enter the receiver's name",
      // The parcel is typed once, also where its sender is put right.
      about: false,
    },
    receiver_phone: { label: 'Phone', kind: 'phone', start: PREFIX },
    destination: { label: 'Destination', need: 'Enter the destination' },
    cod_amount: {
      label: 'Cash on delivery (KSh)',
      kind: 'whole',
      ifEmpty: 0,
      hint: '0',
      note: 'What the rider collects from the receiver',
    },
    description: { label: 'Description (optional)', kind: 'note' },
  });
  const save = useSave(courierRecord, {
    form: receiver.form,
    refused: 'Could not save. Check your connection and try again.',
    // setRecorded is declared further down, which works because this function runs only after a
    // save, when the component's body has long been through.
    done: ({ tracking_number: number = 'Parcel' }, { receiver_name, cod_amount }) => {
      setRecorded({ number, text: join(receiver_name, codLine(cod_amount)) });
    },
  });

  // The server prices a parcel, and its price is the one to ask for.
  const [recorded, setRecorded] = useState<{ number: string; text: string }>();
  // Today's parcels matter only once something is recorded; until then the argument is null. The
  // fee stays undefined when no parcel of the day has the recorded number.
  const day = useLoad(courierToday, recorded ? undefined : null);
  const fee = day.data?.parcels?.find(
    one => one.tracking_number === recorded?.number,
  )?.delivery_fee;
  // Runs on a save and again when the fee becomes known, so the message can first appear without
  // the fee and then with it. The test is against undefined, not for truth, so a fee of 0 is still
  // told. Each save sets a new object, which sets this off even if number and text are the same.
  useEffect(() => {
    if (!recorded) return;
    const priced = fee !== undefined && `Delivery fee ${money(fee)}`;
    said(`${recorded.number} recorded`, join(priced, recorded.text));
  }, [recorded, fee]);

  // Who was chosen may have left the lists since.
  const sender = senders.data?.senders?.find(({ id }) => id === entry.sender);
  const zone = zones.data?.zones?.find(({ id }) => id === entry.zone);
  const service = services.data?.services?.find(({ id }) => id === entry.service);
  // Gives a text for the first thing still wanting, in the order of the page, or the finished
  // entry. The checks on sender, zone and service use the records found in the lists, not the
  // draft's ids, so a choice that has left its list must be made again.
  const readParcel = () => {
    if (!sender) return 'Choose the sender';
    if (receiver.missing) return receiver.missing;
    if (!isPhone(receiver.typed.receiver_phone)) return "Enter the receiver's phone number";
    if (!zone || !service) return 'Choose the zone and the service';
    return {
      sender_id: sender.id,
      ...receiver.typed,
      zone_id: zone.id,
      service_id: service.id,
      paid_method: 'cash' as const,
    };
  };
  // The fee shown before saving is a preview, rounded to a whole amount: a base_fee of 150 times
  // 1.25 is 187.5 and shows as 188. It isn't sent with the parcel.
  return (
    <Page
      title="Record parcel"
      footer={<Button label="Record parcel" {...save.button(readParcel())} />}
    >
      <Loaded load={senders}>
        {({ senders: known = [] }) => (
          <Picker
            label="Sender"
            hint="Search a sender"
            empty="No senders yet"
            options={choicesOf(known, ({ phone }) => phone)}
            value={sender?.id}
            onChange={(id = 0) => edit({ sender: id })}
          />
        )}
      </Loaded>
      {adding ? (
        <NewSender onAdded={id => edit({ sender: id })} onClose={() => add(undefined)} />
      ) : (
        <Link label="+ New sender" onPress={() => add('sender')} />
      )}
      {receiver.fields}
      <Loaded load={zones}>
        {({ zones: all = [] }) =>
          all.length ? (
            <Choices label="Zone" options={choicesOf(all)} {...bind('zone')} />
          ) : (
            <Note>No zones yet. Add them in Settings.</Note>
          )
        }
      </Loaded>
      <Loaded load={services}>
        {({ services: all = [] }) =>
          all.length ? (
            <Choices
              label="Service"
              options={choicesOf(all, ({ sla_hours }) => `Within ${sla_hours}h`)}
              {...bind('service')}
            />
          ) : (
            <Note>No services yet. Add them in Settings.</Note>
          )
        }
      </Loaded>
      {zone && service ? (
        <Lines
          lines={[
            {
              label: 'Delivery fee',
              value: money(Math.round(zone.base_fee * service.price_multiplier)),
              tone: colors.deep,
              strong: true,
            },
          ]}
        />
      ) : null}
    </Page>
  );
}

/**
 * Takes onAdded out of the props and hands the rest to EntryForm untouched. The entry function
 * returns the typed values when the phone is long enough, otherwise the text to show.
 */
function NewSender({ onAdded, ...form }: FormProps & { onAdded: (id: number) => void }) {
  return (
    <FormCard>
      <EntryForm
        {...form}
        title="New sender"
        fields={{
          name: { label: 'Sender name', kind: 'name', need: "Enter the sender's name" },
          phone: { label: 'Sender phone', kind: 'phone', start: PREFIX },
        }}
        call={courierAddSender}
        entry={typed => (isPhone(typed.phone) ? typed : "Enter the sender's phone number")}
        refused="Could not save sender. Try again."
        button="Save sender"
        done={({ id, name }) => {
          // Puts the new id in the draft. The sender counts as chosen once the loaded list holds
          // that id too.
          onAdded(id);
          return [`${name} added`];
        }}
      />
    </FormCard>
  );
}
