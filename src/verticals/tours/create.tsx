/*
 * Takes a new trip from typed text to a saved record. The draft holds what was typed, and every
 * render reads it afresh into dates and numbers, so no second copy can fall out of step. Those
 * readings decide what the save button gets: false, a message about what is missing, or the trip
 * to send. Once it is saved, the new id opens the trip's own screen.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Loaded,
  Page,
  Picker,
  readAmount,
  readDay,
  readWhole,
  type ScreenProps,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { toursClients, toursServices, toursTripCreate } from './calls';
import { bar } from './looks';

/** Writes down a new trip: who, when, how many, for how much. */
export function CreateTripScreen({ goInstead }: ScreenProps) {
  const services = useLoad(toursServices);
  // Loads the clients without a search; the picker then finds its options within this list.
  const clients = useLoad(toursClients, {});
  const { entry, bind, edit, form } = useDraft(
    {
      service: undefined as number | undefined,
      name: '',
      client: undefined as number | undefined,
      departure: '',
      back: '',
      pax: '1',
      quoted: '',
      currency: 'KSh',
      notes: '',
    },
    // A slip with the client costs nobody the trip.
    { about: false },
  );
  const save = useSave(toursTripCreate, {
    form,
    refused: 'Failed to create trip',
    done: ({ id }) => {
      goInstead('TripDetail', { tripId: id });
    },
  });

  /** A service fills in what nobody has typed, and replaces what the one before it filled in. */
  const choose = (id: number) => {
    const find = (id?: number) => services.data?.services?.find(one => one.id === id);
    const [last, next] = [find(entry.service), find(id)];
    // Text counts as filled in when it is blank or equals what the last service gave. After a
    // service priced 5000, the text "5000" gives way to the next price, but a typed "4500" stays.
    // With no last service only blank text matches.
    const isFilledIn = (text: string, from: unknown = '') => !text || text === String(from);
    edit({
      service: id,
      currency: next?.currency || 'KSh',
      ...(isFilledIn(entry.name, last?.name) && { name: next?.name ?? '' }),
      ...(isFilledIn(entry.quoted, last?.price) && { quoted: String(next?.price ?? '') }),
    });
  };

  const name = entry.name.trim();
  const [departure, back] = [readDay(entry.departure), readDay(entry.back)];
  const pax = readWhole(entry.pax, 1);
  const quoted = readAmount(entry.quoted, 0);
  // An empty return date passes here, because only 'unreadable' is turned down.
  const isReadable = [departure, back, pax, quoted].every(value => value !== 'unreadable');
  // The first gap wins, so one message shows at a time, in the order of name, client and
  // departure. It is false when nothing is missing.
  const missing =
    (!name && 'Trip name is required') ||
    (!entry.client && 'Please select a client') ||
    (departure === 'empty' && 'Departure date is required');
  // The departure isn't tested here, as the button takes the trip only after isReadable and
  // missing have ruled out 'unreadable' and 'empty'. Using trip anywhere else would need that
  // test. An empty return date becomes undefined.
  const trip = entry.client &&
    isValid(pax) &&
    isValid(quoted) && {
      name,
      client_id: entry.client,
      service_id: entry.service,
      pax: pax || 1,
      departure,
      return_date: isValid(back) ? back : undefined,
      quoted,
      currency: entry.currency,
      notes: entry.notes.trim(),
    };

  // The currency choices go through a Set, so a service in a third currency adds a choice, while
  // one in USD leaves just the two.
  return (
    <Page
      title="Create a Trip"
      footer={
        <Button
          label="Create Trip"
          busyLabel="Creating..."
          {...save.button(isReadable && (missing || trip))}
        />
      }
    >
      <Loaded load={services}>
        {({ services = [] }) => (
          <Choices
            label="Service Type"
            options={choicesOf(services)}
            value={entry.service}
            onChange={choose}
          />
        )}
      </Loaded>
      <Field label="Trip Name *" hint="e.g. Mara with the Njoroges" {...bind('name')} />
      <Loaded load={clients}>
        {({ clients = [] }) => (
          <Picker
            label="Client *"
            hint="Search clients..."
            most={5}
            options={choicesOf(clients, ({ phone, type }) => bar(phone, type))}
            {...bind('client')}
          />
        )}
      </Loaded>
      <Field label="Departure Date *" kind="day" hint="YYYY-MM-DD" {...bind('departure')} />
      <Field label="Return Date" kind="day" hint="YYYY-MM-DD" {...bind('back')} />
      <Field label="Passengers" kind="count" {...bind('pax')} />
      <Field label="Quoted Amount" kind="amount" hint="0" {...bind('quoted')} />
      <Choices
        label="Currency"
        options={[...new Set(['KSh', 'USD', entry.currency])]}
        {...bind('currency')}
      />
      <Field label="Notes" kind="note" hint="Any notes..." {...bind('notes')} />
    </Page>
  );
}
