/*
 * Shows the salon's clients in three ways: a searchable list, a form that writes to a whole
 * segment, and a list of those who have lapsed. Each screen loads its own data through a call from
 * `./calls` and shares no state with the others. The message screen is the one that also saves,
 * and it joins the loaded segments with a draft to decide whether its form appears.
 */
import {
  Button,
  Choices,
  Field,
  FormCard,
  join,
  Loaded,
  Note,
  Page,
  RecordList,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { initialOf } from '../looks';
import {
  type Segment,
  salonStandaloneClients,
  salonStandaloneLapsed,
  salonStandaloneMessage,
  salonStandaloneSegments,
} from './calls';
import { Figures, kes } from './looks';

/** Who comes to the salon. */
export function ClientsScreen() {
  const [wanted, search] = useSearch('Search clients…');
  // The typed text becomes part of the request, so the server does the matching. An empty search
  // sends `{}` rather than an empty `search`, and the same test picks between "No results" and "No
  // clients".
  const clients = useLoad(salonStandaloneClients, wanted ? { search: wanted } : {});
  return (
    <RecordList
      title="Clients"
      search={false}
      above={search}
      load={clients}
      head={list => <SectionLabel>{`Clients (${list.length})`}</SectionLabel>}
      empty={wanted ? 'No results' : 'No clients'}
      row={({ id, name, phone, visits, last_visit, spend }) => ({
        key: id,
        lead: initialOf(name),
        title: name ?? '',
        lines: [
          join(
            phone,
            visits !== undefined && `${visits} visits`,
            last_visit && `last ${last_visit}`,
          ),
        ],
        right: kes(spend),
        rightTone: 'good',
      })}
    />
  );
}

/** Writes to a group of clients at once. Whoever picked the wrong one does not write it again. */
export function MessagesScreen() {
  const segments = useLoad(salonStandaloneSegments);
  // Segment and message share one draft, and the choice changes `segment` alone. That is how the
  // text survives a switch to another group, or a second tap that clears the choice.
  const { entry, bind, form } = useDraft(
    { segment: undefined as Segment['id'] | undefined, message: '' },
    { about: false },
  );
  const save = useSave(salonStandaloneMessage, {
    form,
    refused: 'Send failed',
    done: () => {
      said('Sent');
    },
  });
  // Sending needs more than blanks: "   " trims to an empty string, so the button gets no body.
  // What is sent and counted is the untrimmed text, so "Hi " counts as 3 chars.
  const { message } = entry;
  // Looked up in the loaded list rather than trusted from the draft. It is undefined while
  // segments load, when none is chosen, or when the chosen id is not in the list, and the form
  // stays hidden then.
  const segment = segments.data?.find(({ id }) => id === entry.segment);
  return (
    <Page title="Messages">
      <Loaded load={segments}>
        {list =>
          list.length ? (
            <Choices
              optional
              label="Select segment"
              options={list.map(({ id, name, description, count }) => ({
                value: id,
                label: name,
                sub: join(description, count !== undefined && `${count} clients`),
              }))}
              value={entry.segment}
              onChange={(id, name) =>
                bind('segment').onChange(id === entry.segment ? undefined : id, name)
              }
            />
          ) : (
            <Note>No segments</Note>
          )
        }
      </Loaded>
      {segment ? (
        <FormCard>
          <Field
            label={`Message to: ${segment.name}`}
            kind="note"
            hint="Type your message…"
            note={`${message.length} chars`}
            {...bind('message')}
          />
          <Button
            label="Send Message"
            busyLabel="Sending…"
            {...save.button(message.trim() && { segment: segment.id, message })}
          />
        </FormCard>
      ) : null}
    </Page>
  );
}

/** Who has stopped coming. */
export function LapsedClientsScreen() {
  // The head prefers the server's `count`, so 0 is shown as 0. Without it, three clients give 3,
  // while an empty list gives undefined and `Figures` drops the figure. An average of 0 still
  // shows as "0d".
  const lapsed = useLoad(salonStandaloneLapsed);
  return (
    <RecordList
      title="Lapsed clients"
      load={lapsed}
      rows={answer => answer.clients}
      empty="No lapsed clients"
      head={({ count, avg_days, clients = [] }) => (
        <Figures
          stats={[
            { label: 'Lapsed', value: count ?? (clients.length || undefined) },
            { label: 'Avg days since', value: avg_days === undefined ? undefined : `${avg_days}d` },
          ]}
        />
      )}
      row={({ id, name, phone, last_visit, days_since }) => ({
        key: id,
        title: name,
        lines: [join(phone, last_visit && `last: ${last_visit}`)],
        pill: { text: days_since === undefined ? 'lapsed' : `${days_since}d ago`, ink: 'warn' },
      })}
    />
  );
}
