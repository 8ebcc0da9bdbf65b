/*
 * Builds the form that records a job and posts it through fieldJobRecord. All input lives in one
 * draft, and `isNew` decides whether the customer is a typed name and phone or an id picked from
 * the loaded list. On each render the draft and the two loaded lists are turned into `who`, then
 * `job`, then `ready`, which is either what gets sent or a message saying what is missing. For a
 * new customer, asksWho runs before the save and can stop it. After a save the screen moves on to
 * Today.
 */
import {
  asksWho,
  Button,
  Choices,
  choicesOf,
  Field,
  type Known,
  Link,
  Loaded,
  money,
  Page,
  Picker,
  type ScreenProps,
  SectionLabel,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Customer, fieldCustomers, fieldServices, type Priority } from '../calls';
import { fieldJobRecord } from './calls';

/** Takes in a job: for whom, which service, where and how urgent. */
export function RecordJobScreen({ goInstead }: ScreenProps) {
  // One load serves three uses: the picker's options, the suggestions under name and phone, and
  // the lookup of the chosen id below.
  const customers = useLoad(fieldCustomers, {});
  const services = useLoad(fieldServices);
  // Both ways of naming a customer are kept side by side, so switching with "Search existing
  // instead" loses nothing that was typed. Only the side that `isNew` points to is sent.
  const { entry, bind, edit, form } = useDraft(
    {
      isNew: false,
      customer: undefined as number | undefined,
      name: '',
      phone: '',
      service: undefined as number | undefined,
      site_address: '',
      /** Name and address are those of somebody chosen before. */
      isTheirs: false,
      description: '',
      priority: 'normal' as Priority,
    },
    { about: false },
  );
  const save = useSave(fieldJobRecord, {
    form,
    done: () => {
      goInstead('Today');
    },
  });
  // The draft holds only ids; the records are looked up afresh from the loaded lists. While a list
  // is loading, or when it doesn't contain the id, the result is undefined and the job isn't
  // ready.
  const customer = customers.data?.customers?.find(({ id }) => id === entry.customer);
  const service = services.data?.services?.find(({ id }) => id === entry.service);
  // Trimmed before it is tested, so a name of blanks counts as no name.
  const name = entry.name.trim();

  const known = customers.data?.customers ?? [];
  const choose = (who?: Customer) =>
    edit({
      customer: who?.id,
      // Under their name it is offered again, where it was not sent.
      ...(who && {
        isNew: false,
        name: who.name,
        site_address: who.address || '',
        isTheirs: true,
      }),
    });
  /** Nobody is sent to the house of the one before. */
  const chooseNobody = () =>
    edit({
      customer: undefined,
      isNew: true,
      isTheirs: false,
      ...(entry.isTheirs && { name: '', phone: '', site_address: '' }),
    });
  /** One person under two names owes twice: somebody known is found by either field. */
  const pick = (who: Known) => choose(known.find(one => one === who));

  // Falsy when nobody is named: '' for an empty name, undefined for no picked customer. A new
  // customer goes out as name and phone, a known one as the id alone.
  const who = entry.isNew
    ? name && { customer_name: name, customer_phone: entry.phone.trim() }
    : customer && { customer_id: customer.id };
  const job = service && {
    ...who,
    service_id: service.id,
    site_address: entry.site_address.trim(),
    description: entry.description.trim(),
    priority: entry.priority,
  };
  // The customer is checked first because `job` can exist without one: spreading a falsy `who`
  // adds no fields. With a service picked and no customer, the message still asks for the
  // customer.
  const ready = who ? job || 'Select a service' : 'Select or create a customer';
  // The footer spreads these props and then sets its own onPress, so that order matters. A truthy
  // answer from asksWho ends the press there; otherwise this button's own onPress does the saving.
  const button = save.button(ready);

  return (
    <Page
      title="Record a Job"
      footer={
        <Button
          label="Save Job"
          {...button}
          onPress={async () => (entry.isNew && (await asksWho(entry, known))) || button.onPress()}
        />
      }
    >
      {entry.isNew ? (
        <>
          <SectionLabel>Customer</SectionLabel>
          <Field
            label="Name"
            kind="name"
            hint="Customer name"
            suggest={known}
            onPick={pick}
            {...bind('name')}
          />
          <Field
            label="Phone"
            kind="phone"
            hint="0722..."
            suggest={entry.phone.length > 8 ? known : undefined}
            onPick={pick}
            {...bind('phone')}
          />
          <Link label="Search existing instead" onPress={() => edit({ isNew: false })} />
        </>
      ) : (
        <>
          <Loaded load={customers}>
            {({ customers = [] }) => (
              <Picker
                label="Customer"
                hint="Search by name or phone..."
                most={10}
                options={choicesOf(customers, ({ phone }) => phone || 'No phone')}
                value={entry.customer}
                onChange={next => choose(customers.find(({ id }) => id === next))}
              />
            )}
          </Loaded>
          {customer ? null : <Button secondary label="+ New Customer" onPress={chooseNobody} />}
        </>
      )}
      <Loaded load={services}>
        {({ services = [] }) => (
          <Picker
            label="Service"
            options={choicesOf(services, ({ price }) => money(price))}
            {...bind('service')}
          />
        )}
      </Loaded>
      <SectionLabel>Details</SectionLabel>
      <Field label="Site Address" hint="Address or location" {...bind('site_address')} />
      <Field
        label="Description"
        kind="note"
        hint="What needs to be done?"
        {...bind('description')}
      />
      <Choices<Priority>
        label="Priority"
        options={[
          { value: 'normal', label: 'Normal', fill: tw.blue600 },
          { value: 'urgent', label: 'Urgent', fill: tw.red600 },
        ]}
        {...bind('priority')}
      />
    </Page>
  );
}
