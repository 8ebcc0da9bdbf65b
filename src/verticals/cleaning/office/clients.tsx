/*
 * Lists clients, contracts and services, and holds the forms that add them. Saving a client may
 * take two calls, first the client and then a contract, and the second can fail alone. The terms
 * typed are then handed up to the client list, which keeps them and fills them in when "Add
 * Contract" is opened for that client. Both forms take their contract fields from one hook, so
 * they ask for the same things.
 */
import { useState } from 'react';
import {
  EntryForm,
  type FormProps,
  failureText,
  humanize,
  Loaded,
  LoadFailure,
  may,
  money,
  plural,
  RecordList,
  type ScreenProps,
  tw,
  useChoice,
  useLoad,
} from '../../../kit';
import { isLost } from '../../../kit/failure';
import { chip } from '../looks';
import {
  cleaningClients,
  cleaningContractSave,
  cleaningContracts,
  cleaningExpiring,
  cleaningNewClient,
  cleaningServiceSave,
  cleaningServices,
  FREQUENCIES,
  type Terms,
} from './calls';

/** What a contract asks. */
function useTermFields() {
  const load = useLoad(cleaningServices);
  // The rate is marked for 'books' in `cleaningServices`, so it may be absent, and the label is
  // then just the name. The test is for undefined, so a rate of 0 still shows. Until the services
  // arrive the options are empty.
  const options = (load.data?.services ?? []).map(({ id, name, rate }) => ({
    value: id,
    label: rate === undefined ? name : `${name} (KSh ${rate})`,
  }));
  // `as const` keeps the kinds as literal types, so a form can spread these fields and add to
  // `service_id` without the kinds widening to plain strings.
  return {
    load,
    fields: {
      service_id: { label: 'Service', options },
      frequency: { label: 'Frequency', options: FREQUENCIES, start: 'daily' },
      start_date: { label: 'Start Date', kind: 'day' },
    } as const,
  };
}

/**
 * Just one set of unsaved terms is kept, so a second failure replaces the first. The terms are
 * matched by client id: if they belong to client 12, client 13 opens an empty contract form. They
 * live in component state and are lost when the screen unmounts. A client with a `service_name`
 * gets no contract form at all.
 */
export function ClientsScreen() {
  const clients = useLoad(cleaningClients);
  /** What was asked for a client whose contract was not saved. */
  const [unsaved, keep] = useState<Partial<Terms> & { client_id?: number }>({});
  return (
    <RecordList
      title="Clients"
      line={(_, found) => plural(found, 'client')}
      add={{
        label: '+ Add Client',
        form: close => <ClientForm onClose={close} onUnsaved={keep} />,
      }}
      load={clients}
      rows={answer => answer.clients}
      empty="No clients found"
      search={{
        hint: 'Search clients...',
        texts: one => [one.name, one.phone],
        none: 'No clients found',
      }}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          one.phone || 'No phone',
          one.address,
          one.service_name &&
            [one.service_name, one.monthly_rate !== undefined && `${money(one.monthly_rate)}/mo`]
              .filter(Boolean)
              .join(' - '),
        ],
        pill: one.status
          ? chip(one.status, { active: 'good', suspended: 'bad' })
          : { text: 'ACTIVE' },
      })}
      openLabel="Add Contract"
      open={({ id, service_name }, close) =>
        service_name ? undefined : (
          <ContractForm
            client_id={id}
            terms={unsaved.client_id === id ? unsaved : {}}
            onClose={close}
          />
        )
      }
    />
  );
}

interface ClientFormProps extends FormProps {
  onUnsaved: (terms: Terms & { client_id: number }) => void;
}

/**
 * The contract is optional: with no service chosen, `terms` is undefined, and the frequency, which
 * begins as 'daily', is not sent. A failure to load the services is shown inside the form rather
 * than in place of it, so a client can still be saved without a contract.
 */
function ClientForm({ onClose, onUnsaved }: ClientFormProps) {
  const { load, fields } = useTermFields();
  return (
    <EntryForm
      title="New Client"
      fields={{
        name: {
          heading: 'Client Details',
          label: 'Name *',
          kind: 'name',
          hint: 'Client or business name',
          need: 'Client name is required.',
        },
        phone: {
          label: 'Phone *',
          kind: 'phone',
          hint: '+254...',
          need: 'Phone number is required.',
        },
        email: { label: 'Email', kind: 'email', hint: 'name@example.com' },
        contact_person: {
          label: 'Contact Person',
          kind: 'name',
          hint: 'Contact person name',
        },
        address: { label: 'Address', kind: 'note', hint: 'Physical address' },
        ...fields,
        service_id: { ...fields.service_id, heading: 'Contract (Optional)' },
      }}
      call={cleaningNewClient}
      entry={({ service_id, frequency, start_date, ...client }) => ({
        ...client,
        terms: service_id ? { service_id, frequency, start_date } : undefined,
      })}
      button="Save Client"
      lacks="Required"
      refused="Failed to save client"
      done={({ client_id, failure }, { name, terms }) => {
        // The client is already saved at this point, and `failure` is set only when the contract
        // call threw. Without it, either both saves went through or no contract was asked for.
        if (!failure || !terms) return ['Success', 'Client added successfully.'];
        // Comes before both messages below, since each of them points the user to "Add Contract",
        // where these terms are to be waiting.
        onUnsaved({ ...terms, client_id });
        // Here it is not known whether the contract arrived, so the message sends the user to the
        // list, which offers "Add Contract" just for clients without a service. This case has to
        // be tested first, as the message after it says outright that the contract was not saved.
        if (isLost(failure))
          return [
            'The client was saved, the contract may have arrived',
            `If ${name} has "Add Contract" in the list, press it.`,
          ];
        const why = failureText(failure, 'Failed to save');
        return [
          'The client was saved, the contract was not',
          `${why} Press "Add Contract" at ${name} to try again.`,
        ];
      }}
      onClose={onClose}
    >
      <LoadFailure load={load} />
    </EntryForm>
  );
}

interface ContractFormProps extends FormProps {
  client_id: number;
  /** What it begins with. */
  terms: Partial<Terms>;
}

/** A contract for a client who has none. */
function ContractForm({ client_id, terms, onClose }: ContractFormProps) {
  // Unlike the form for a new client, this one waits for the services, because here a service must
  // be chosen. Waiting also means that a kept `service_id` finds its option when the form first
  // appears.
  const { load, fields } = useTermFields();
  return (
    <Loaded load={load}>
      {() => (
        <EntryForm
          record={terms}
          id={client_id}
          fields={{ ...fields, service_id: { ...fields.service_id, need: 'Choose a service' } }}
          call={cleaningContractSave}
          entry={typed => ({ client_id, ...typed })}
          button="Save Contract"
          lacks="Required"
          refused="Failed to save"
          done={() => ['Contract saved']}
          onClose={onClose}
        />
      )}
    </Loaded>
  );
}

const STATUSES = { all: 'All', active: 'Active', expired: 'Expired', suspended: 'Suspended' };

export function ContractsScreen() {
  // Choosing 'all' sends an undefined status, and another chip sends its own key. In the rows, a
  // status other than active or expired, such as suspended, falls back to 'warn'.
  const [status, chips] = useChoice('all', STATUSES);
  return (
    <RecordList
      title="Contracts"
      above={chips}
      load={useLoad(cleaningContracts, { status: status === 'all' ? undefined : status })}
      rows={answer => answer.contracts}
      empty="No contracts found"
      row={one => ({
        key: one.id,
        title: one.client_name,
        lines: [
          `${one.service_name} | ${humanize(one.frequency) || '-'}`,
          `${one.start_date || '?'} - ${one.end_date || 'Ongoing'}`,
        ],
        right: `${money(one.monthly_rate)}/mo`,
        pill: chip(one.status, { active: 'good', expired: 'bad' }, 'warn'),
      })}
    />
  );
}

/**
 * Both bounds are included: 7 days is bad, 8 and 30 warn, and 31 gets no ink. A negative count is
 * bad too, and so is a missing one, which the screen below reads as 0.
 */
const urgency = (days: number) => (days <= 7 ? 'bad' : days <= 30 ? 'warn' : undefined);

/**
 * The 60 stands both in the text and in the request, so the two must be changed together.
 */
export const ExpiringContractsScreen = () => (
  <RecordList
    title="Expiring Contracts"
    line="Contracts expiring within 60 days"
    load={useLoad(cleaningExpiring, { days: 60 })}
    rows={answer => answer.contracts}
    empty="No contracts expiring soon"
    row={({ days_remaining = 0, ...one }) => ({
      key: one.id,
      title: one.client_name,
      lines: [one.service_name, one.end_date && `Expires ${one.end_date}`],
      right: money(one.monthly_rate),
      pill: { text: `${days_remaining} days`, ink: urgency(days_remaining) },
    })}
  />
);

/** What is sold, and for how much a month. */
export function ServicesScreen({ me }: ScreenProps) {
  // The rate and the client count may each be absent from a row, which then shows nothing for
  // them. Both are tested against undefined, so a rate or a count of 0 is still shown.
  const services = useLoad(cleaningServices);
  return (
    <RecordList
      title="Services & Rates"
      add={
        may('business', me) && {
          label: '+ Add',
          // Offered only to those who pass `may('business', me)`, which matches the mark on
          // `cleaningServiceSave`; keep the two alike, or the form could be shown to someone who
          // may not save it. The rate must be filled in, but `zero` lets it be 0.
          form: close => (
            <EntryForm
              fields={{
                name: {
                  label: 'Service Name *',
                  hint: 'e.g. Office Cleaning',
                  need: 'Service name is required.',
                },
                rate: {
                  label: 'Monthly Rate (KSh) *',
                  kind: 'amount',
                  hint: '0',
                  need: 'Enter a valid rate.',
                  zero: true,
                },
                description: { label: 'Description', hint: 'Optional description' },
              }}
              call={cleaningServiceSave}
              button="Save Service"
              lacks="Required"
              refused="Failed to save"
              onClose={close}
            />
          ),
        }
      }
      load={services}
      rows={answer => answer.services}
      empty="No services defined yet"
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          one.description,
          one.client_count === undefined ? undefined : plural(one.client_count, 'client'),
        ],
        right: one.rate === undefined ? undefined : `${money(one.rate)}/mo`,
        rightTone: tw.blue600,
      })}
    />
  );
}
