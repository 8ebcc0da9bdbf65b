import {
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
import { fieldCustomers, fieldServices, type Priority } from '../calls';
import { fieldJobRecord } from './calls';

/** Takes in a job: for whom, which service, where and how urgent. */
export function RecordJobScreen({ goInstead }: ScreenProps) {
  const customers = useLoad(fieldCustomers, {});
  const services = useLoad(fieldServices);
  const { entry, bind, edit, form } = useDraft(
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
    { about: false },
  );
  const save = useSave(fieldJobRecord, {
    form,
    done: () => {
      goInstead('Today');
    },
  });
  const customer = customers.data?.customers?.find(({ id }) => id === entry.customer);
  const service = services.data?.services?.find(({ id }) => id === entry.service);
  const name = entry.name.trim();

  /** Where they live, unless somebody has typed where the work is. */
  const address = entry.site_address ?? customer?.address ?? '';
  /** The work stays what it is, and nobody is sent to the house of the one before. */
  const change = (next?: number, isNew = false) =>
    edit({ customer: next, isNew, ...(entry.customer && { site_address: undefined }) });
  /** One person under two names owes twice: somebody known is found by either field. */
  const known = customers.data?.customers ?? [];
  const pick = (who: Known) => change(known.find(one => one === who)?.id);

  const who = entry.isNew
    ? name && { customer_name: name, customer_phone: entry.phone.trim() }
    : customer && { customer_id: customer.id };
  const job = service && {
    ...who,
    service_id: service.id,
    site_address: address.trim(),
    description: entry.description.trim(),
    priority: entry.priority,
  };
  const ready = who ? job || 'Select a service' : 'Select or create a customer';

  return (
    <Page title="Record a Job" footer={<Button label="Save Job" {...save.button(ready)} />}>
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
          {customer ? null : (
            <Button secondary label="+ New Customer" onPress={() => change(undefined, true)} />
          )}
          <Loaded load={customers}>
            {({ customers = [] }) => (
              <Picker
                label="Customer"
                hint="Search by name or phone..."
                most={10}
                options={choicesOf(customers, ({ phone }) => phone || 'No phone')}
                value={entry.customer}
                onChange={next => change(next)}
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
