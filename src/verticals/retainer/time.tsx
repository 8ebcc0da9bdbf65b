import {
  Bars,
  Button,
  choicesOf,
  EntryForm,
  FormCard,
  Loaded,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  useLoad,
  wordChoices,
} from '../../kit';
import {
  CATEGORIES,
  type Hours,
  retainerAllTime,
  retainerClients,
  retainerLog,
  retainerMyTime,
  retainerTimeByClient,
} from './calls';
import { goodIf, tenth, timeRow } from './looks';

/** Whom it is about: the client that the person came from, or one of the list. */
export function useClientField(clientId?: number) {
  const clients = useLoad(retainerClients);
  const options = choicesOf(clients.data?.clients);
  return {
    field: {
      label: 'Client *',
      options,
      start: clientId ?? '',
      need: 'Select a client',
      stays: true,
    },
    /** Says why there is none to choose. */
    state: <Loaded load={clients} />,
    clients,
    nameOf: (id: number | string) => options.find(({ value }) => value === id)?.label,
  };
}

const CUSTOM = 0;
const QUICK = [0.25, 0.5, 1, 2, 4];

export function LogTimeScreen({ clientId }: ScreenProps & { clientId?: number }) {
  const { field, state } = useClientField(clientId);
  return (
    <Page title="Log Time">
      {state}
      <FormCard>
        <EntryForm
          fields={{
            client_id: { ...field, about: false },
            quick: {
              label: 'Hours * (min 0.25)',
              options: [
                ...QUICK.map(value => ({ value, label: `${value}h` })),
                { value: CUSTOM, label: 'Custom' },
              ],
            },
            custom: {
              label: 'Hours',
              kind: 'quantity',
              hint: '1.5',
              when: { quick: CUSTOM },
              autoFocus: true,
            },
            category: {
              label: 'Category',
              options: wordChoices(CATEGORIES),
              start: 'advisory',
              stays: true,
            },
            description: {
              label: 'Description *',
              kind: 'note',
              hint: 'What did you work on?',
            },
          }}
          call={retainerLog}
          entry={({ quick, custom, ...typed }) => {
            const hours = quick || custom || 0;
            if (hours < 0.25) return 'Hours must be at least 0.25';
            return typed.description ? { ...typed, hours } : 'Description is required';
          }}
          button="Log Time"
          busyLabel="Logging..."
          done={({ retainer_remaining: left }) => [
            'Time logged!',
            left === undefined ? undefined : `${tenth(left)} hrs remaining this month`,
            left !== undefined && left < 0 ? 'warn' : undefined,
          ]}
        />
      </FormCard>
    </Page>
  );
}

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
    row={entry => timeRow(entry, entry.client)}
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
    row={entry => timeRow(entry, entry.user, entry.client)}
  />
);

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
            tone: goodIf(used <= 100),
            note: `Logged: ${tenth(hours)}h · Included: ${retainer_hours}h`,
            onPress: () => go('rt-client-detail', { clientId: id }),
          }))}
        />
      )}
    </Loaded>
  </Page>
);
