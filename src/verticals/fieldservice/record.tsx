/*
 * Takes in one job through a form and sends it with fieldJobRecord. Two loads bring the customers
 * and the services, a draft holds what is entered, and the chosen ids are looked up in the loaded
 * lists on each render. The isNew flag switches the customer part between picking somebody and
 * typing a name and phone, and it also decides which customer fields are sent.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  Link,
  Loaded,
  matches,
  money,
  notice,
  Page,
  Picker,
  Rows,
  type ScreenProps,
  SectionLabel,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { fieldCustomers, fieldJobRecord, fieldServices, type Priority } from './calls';

/** Takes in a job: for whom, which service, where and how urgent. */
export function RecordJobScreen({ goInstead }: ScreenProps) {
  const customers = useLoad(fieldCustomers, {});
  const services = useLoad(fieldServices);
  // An undefined site_address means that nobody has typed one, so the customer's own address
  // shows. An empty string would count as typed and leave the field blank.
  const { entry, bind, edit, clear } = useDraft(
    {
      isNew: false,
      customer: undefined as number | undefined,
      name: '',
      phone: '',
      service: undefined as number | undefined,
      site_address: undefined as string | undefined,
      description: '',
      priority: 'normal' as Priority,
    },
    { about: 'customer' },
  );
  const save = useSave(fieldJobRecord, {
    done: () => {
      clear();
      goInstead('Today');
    },
  });
  // Undefined until the list has loaded, or when the id is not in it; submit then refuses an
  // existing customer.
  const customer = customers.data?.customers?.find(({ id }) => id === entry.customer);
  const service = services.data?.services?.find(({ id }) => id === entry.service);
  // Spaces alone count as no name. The comparison with known customers starts at three letters of
  // it, or at nine characters of the phone.
  const name = entry.name.trim();

  /** Where they live, unless somebody has typed where the work is. */
  const address = entry.site_address ?? customer?.address ?? '';
  /** One person under two names owes twice. */
  const known = customers.data?.customers?.filter(
    one =>
      (name.length > 2 && matches(name, one.name)) ||
      (entry.phone.trim().length > 8 && matches(entry.phone, one.phone)),
  );

  const submit = () => {
    // A new customer needs only a name: an empty phone passes.
    if (entry.isNew ? !name : !customer) return notice('Error', 'Select or create a customer');
    if (!service) return notice('Error', 'Select a service');
    // Exactly one of the two customer shapes goes out. The address is the one on display, so the
    // customer's own is sent when none was typed.
    save.send({
      ...(entry.isNew
        ? { customer_name: name, customer_phone: entry.phone.trim() }
        : { customer_id: customer?.id }),
      service_id: service.id,
      site_address: address.trim(),
      description: entry.description.trim(),
      priority: entry.priority,
    });
  };

  return (
    <Page
      title="Record a Job"
      footer={<Button label="Save Job" busy={save.sending()} onPress={submit} />}
    >
      {entry.isNew ? (
        <>
          <SectionLabel>Customer</SectionLabel>
          <Field label="Name" kind="name" hint="Customer name" {...bind('name')} />
          <Field label="Phone" kind="phone" hint="0722..." {...bind('phone')} />
          {known?.length ? (
            <Rows
              label="Is it one of these?"
              rows={known.slice(0, 3).map(({ id, name, phone }) => ({
                key: id,
                title: name,
                lines: [phone],
                // Both change together. The typed name and phone may stay in the draft, but with
                // isNew false only the id is sent.
                onPress: () => edit({ customer: id, isNew: false }),
              }))}
            />
          ) : null}
          <Link label="Search existing instead" onPress={() => edit({ isNew: false })} />
        </>
      ) : (
        <>
          {customer ? null : (
            <Button secondary label="+ New Customer" onPress={() => edit({ isNew: true })} />
          )}
          <Loaded load={customers}>
            {({ customers = [] }) => (
              <Picker
                label="Customer"
                hint="Search by name or phone..."
                most={10}
                options={choicesOf(customers, ({ phone }) => phone || 'No phone')}
                {...bind('customer')}
              />
            )}
          </Loaded>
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
      <Field
        label="Site Address"
        hint="Address or location"
        {...bind('site_address')}
        value={address}
      />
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
