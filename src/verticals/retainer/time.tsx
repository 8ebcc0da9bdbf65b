/*
 * Records working hours for clients and shows them again per person, for the whole staff and per
 * client. The form sends one entry at a time, and its answer tells how much of the month's
 * included time is left. The other three screens only read, each from its own call, and share the
 * helpers that turn hours into rows. The client field is exported with its loading state, so that
 * another form can ask for a client in the same way.
 */
import {
  Bars,
  Button,
  Choices,
  choicesOf,
  Field,
  FormCard,
  isValid,
  join,
  Loaded,
  labelOf,
  Page,
  RecordList,
  Rows,
  readQuantity,
  type ScreenProps,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
  wordChoices,
} from '../../kit';
import {
  CATEGORIES,
  type ClientRow,
  type Hours,
  retainerAllTime,
  retainerClients,
  retainerLog,
  retainerMyTime,
  retainerTimeByClient,
} from './calls';
import { tenth, timeRow } from './looks';

/** Whom it is about: the client that the person came from, or one of the list. */
export function useClientField(clientId?: number, sub?: (client: ClientRow) => string) {
  // The field exists before the list does: a given `clientId` is the start value at once, while
  // the options follow with the answer.
  const clients = useLoad(retainerClients);
  return {
    field: {
      label: 'Client *',
      options: choicesOf(clients.data?.clients, sub),
      start: clientId ?? '',
      need: 'Select a client',
      stays: true,
    },
    /** Says why there is none to choose. */
    state: <Loaded load={clients} />,
  };
}

/**
 * Texts and not numbers, because these buttons and the Custom field are bound to the same `hours`
 * entry. The smallest equals the minimum that the form accepts.
 */
const QUICK = ['0.25', '0.5', '1', '2', '4'].map(value => ({ value, label: `${value}h` }));

export function LogTimeScreen({ clientId }: ScreenProps & { clientId?: number }) {
  const { field, state } = useClientField(clientId);
  // Client and category stay for the next entry; hours and description start empty again.
  const { entry, bind, form } = useDraft(
    { client_id: clientId, hours: '', category: 'advisory', description: '' },
    { about: false, stays: ['client_id', 'category'] },
  );
  const log = useSave(retainerLog, {
    form,
    // Compared with undefined because 0 hours left must still be shown. Below zero the client is
    // over the included time and the text carries the minus. The name comes from what was sent,
    // not from what the form holds by now.
    done: ({ retainer_remaining: left }, sent) =>
      said(
        'Time logged!',
        join(
          left !== undefined && `${tenth(left)} hrs remaining this month`,
          labelOf(field.options, sent.client_id),
        ),
      ),
  });
  const { client_id, category } = entry;
  const hours = readQuantity(entry.hours, 0);
  const description = entry.description.trim();
  // Either the body to send or the reason why not, and the first thing lacking wins: client,
  // hours, description. 0.2 hours is refused here, 0.25 passes, and a description of spaces counts
  // as missing. There is no upper limit here; too many hours in a day are refused by the answer.
  const ready = !client_id
    ? field.need
    : !isValid(hours) || hours < 0.25
      ? 'Hours must be at least 0.25'
      : description
        ? { client_id, hours, description, category }
        : 'Description is required';
  return (
    <Page title="Log Time">
      {state}
      <FormCard>
        <Choices label={field.label} options={field.options} {...bind('client_id')} />
        <Choices label="Hours * (min 0.25)" options={QUICK} {...bind('hours')} />
        <Field label="Custom" kind="quantity" {...bind('hours')} />
        <Choices label="Category" options={wordChoices(CATEGORIES)} {...bind('category')} />
        <Field
          label="Description *"
          kind="note"
          hint="What did you work on?"
          {...bind('description')}
        />
        <Button label="Log Time" busyLabel="Logging..." {...log.button(ready)} />
      </FormCard>
    </Page>
  );
}

/**
 * The default covers an answer without this grouping, which gives no rows.
 */
const hoursRows = (rows: Hours[] = []) =>
  rows.map(({ name, hours }) => ({ title: name, right: `${tenth(hours)}h` }));

export const MyTimesheetScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="My Timesheet"
    line={({ total_hours }) => `${tenth(total_hours)} hours this month`}
    action={<Button small label="+ Log Time" onPress={() => go('rt-log-time')} />}
    load={useLoad(retainerMyTime)}
    rows={answer => answer.entries}
    empty="No time logged this month"
    head={({ by_client = [] }) => (
      <>
        {by_client.length ? <Rows label="By Client" rows={hoursRows(by_client)} /> : null}
        <SectionLabel>Entries</SectionLabel>
      </>
    )}
    row={entry => timeRow(entry, entry.client, entry.category)}
  />
);

export const AllTimesheetsScreen = () => (
  <RecordList
    title="All Timesheets"
    load={useLoad(retainerAllTime)}
    rows={answer => answer.entries}
    head={({ by_staff, by_client }) => (
      <>
        <Rows label="By Staff" rows={hoursRows(by_staff)} />
        <Rows label="By Client" rows={hoursRows(by_client)} />
        <SectionLabel>All Entries</SectionLabel>
      </>
    )}
    row={entry => timeRow(entry, entry.user, entry.client, entry.category)}
  />
);

/**
 * The share can pass 100, since hours beyond the included ones count too. Only above 100 is a bar
 * marked: 100 stays plain, 101 turns bad.
 */
export const TimeByClientScreen = ({ go }: ScreenProps) => (
  <Page title="Time by Client">
    <Loaded load={useLoad(retainerTimeByClient)}>
      {({ clients = [] }) => (
        <Bars
          empty="No time data this month"
          bars={clients.map(({ id, name, hours, retainer_hours, utilization_pct: used }) => ({
            key: id,
            label: name,
            value: `${used}%`,
            share: used,
            tone: used > 100 ? 'bad' : undefined,
            note: `Logged: ${tenth(hours)}h · Included: ${retainer_hours}h`,
            // The client screen cannot open without this id.
            onPress: () => go('rt-client-detail', { clientId: id }),
          }))}
        />
      )}
    </Loaded>
  </Page>
);
