/*
 * Lists subscribers who are late, suspended or terminated, and sends the requests that suspend
 * them. Three screens read wispSuspendList: one acts per row or on the whole list, one just shows
 * it, and one acts on ticked names. The screens for current standing share WithStatus, which asks
 * wispSubscribers for one status and leaves the row's details to its caller. The history reads
 * wispSuspensions, whose rows are suspensions and not subscribers.
 */
import {
  Button,
  choicesOf,
  FormCard,
  formatNumber,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  said,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
  words,
} from '../../../kit';
import { type Subscriber, wispSubscribers } from '../subscribers/calls';
import { wispSuspend, wispSuspendBulk, wispSuspendList, wispSuspensions } from './calls';

/**
 * Shared by the three screens that read the suspend list, so that an empty list reads the same on
 * each.
 */
const NOBODY = 'Nobody is past the grace period.';

/** Who owes for longer than the grace period, to be cut off one by one or together. */
export function SuspendListScreen({ go }: ScreenProps) {
  const late = useLoad(wispSuspendList);
  // Empty until the list has loaded, which keeps the Suspend All button hidden. The button's
  // label, its confirmation text and its request all use this one array, so the number shown is
  // the number sent.
  const ids = late.data?.map(({ id }) => id) ?? [];
  const suspendAll = useSave(wispSuspendBulk, {
    refused: 'Failed',
    // Reports the count from the answer and not ids.length, since the two are separate figures.
    done: ({ suspended_count }) => said('Done', `${suspended_count} suspended`),
  });
  const suspend = useSave(wispSuspend, {
    refused: 'Failed to suspend',
    done: (_, { id }) => {
      // The name is found by the id in the request, because this one save serves every row and has
      // no row of its own to read from.
      const name = late.data?.find(one => one.id === id)?.name;
      said('Suspended', `${name} has been suspended`);
    },
  });
  return (
    <RecordList
      title="Suspend List (past grace)"
      action={
        ids.length ? (
          <Button
            small
            danger
            label={`Suspend All (${ids.length})`}
            {...suspendAll.button({ subscriber_ids: ids }, undefined, [
              'Bulk Suspend',
              `Suspend ${ids.length} subscriber(s)?`,
              'Suspend All',
            ])}
          />
        ) : null
      }
      load={late}
      empty={NOBODY}
      emptyTone="good"
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [`${one.phone} | ${one.days_past_grace} days past grace`],
        right: money(one.amount_owed),
        rightTone: 'bad',
        // An id in this list is the subscriber's id: it opens the subscriber here, and is also
        // what the single and the bulk suspension send.
        onPress: () => go('subscriber', { id: one.id }),
        actions: [
          {
            label: 'Suspend',
            danger: true,
            ...suspend.button({ id: one.id, reason: 'non_payment' }, one.id),
          },
        ],
      })}
    />
  );
}

/** The same people, to look at. */
export const DueForSuspensionScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Due for suspension"
    load={useLoad(wispSuspendList)}
    empty={NOBODY}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [join(one.phone, `owes ${one.amount_owed}`)],
      right: `${one.days_overdue ?? 0} days`,
      rightTone: 'bad',
      // Pressing a row just opens the subscriber; this list offers no suspension. Its figure at
      // the right is days_overdue, with 0 for a missing value, while the suspend list above shows
      // days_past_grace.
      onPress: () => go('subscriber', { id: one.id }),
    })}
  />
);

/** Cuts off those who are ticked. */
export function BulkSuspendScreen() {
  const late = useLoad(wispSuspendList);
  const { entry, bind, form } = useDraft({ ticks: [] as number[] });
  // Each choice gets a pill with the days overdue, read from the source record that the choice
  // carries as `of`. A record without days_overdue shows "0 days".
  const options = choicesOf(late.data, one => join(one.phone, `owes ${one.amount_owed}`)).map(
    one => ({ ...one, pill: { text: `${one.of.days_overdue ?? 0} days`, ink: 'bad' } }),
  );
  // The button's count, the request and the Ticks value all take this list instead of entry.ticks,
  // so what is shown as ticked and what is sent cannot differ. With nothing ticked the button is
  // given false in place of a request.
  const ticked = tickedOf(options, entry.ticks);
  const suspend = useSave(wispSuspendBulk, {
    form,
    refused: 'Failed',
    done: () => said('Done.'),
  });
  return (
    <Page title="Bulk suspend">
      <FormCard>
        <Note>
          Suspends every subscriber you tick. They keep their account and can be resumed at any
          time.
        </Note>
        <Button
          label={`Suspend selected (${ticked.length})`}
          busyLabel="Working…"
          {...suspend.button(ticked.length > 0 && { subscriber_ids: ticked })}
        />
      </FormCard>
      <Loaded load={late}>
        {() =>
          options.length ? (
            <Ticks label="Past grace" options={options} {...bind('ticks')} value={ticked} />
          ) : (
            <Note>{NOBODY}</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * What a caller of WithStatus supplies: the status to ask for, and the parts of the row that vary.
 */
interface WithStatusProps {
  title: string;
  status: string;
  empty: string;
  /**
   * The title is left out of the type because WithStatus sets it to the subscriber's name.
   */
  row: (one: Subscriber) => Omit<RowItem, 'title'>;
  go: ScreenProps['go'];
}

/** Everybody whose service stands so. */
const WithStatus = ({ title, status, empty, row, go }: WithStatusProps) => (
  <RecordList
    title={title}
    load={useLoad(wispSubscribers, { status })}
    empty={empty}
    row={one => ({
      key: one.id,
      title: one.name,
      // The caller's row is spread after this, so a key or onPress that it returns would replace
      // the one set here.
      onPress: () => go('subscriber', { id: one.id }),
      ...row(one),
    })}
  />
);

export const CurrentlySuspendedScreen = ({ go }: ScreenProps) => (
  <WithStatus
    title="Currently suspended"
    status="suspended_payment"
    empty="Nobody is currently suspended."
    row={one => ({
      lines: [join(one.phone, one.package_name), one.location],
      under: words(one.service_status),
      underTone: 'warn',
    })}
    go={go}
  />
);

/**
 * Gives "joined 2024-03-01" for that date. Without a date it passes the empty value on, so no
 * "joined undefined" is written.
 */
const joined = ({ connection_date }: Subscriber) => connection_date && `joined ${connection_date}`;

export const TerminatedScreen = ({ go }: ScreenProps) => (
  <WithStatus
    title="Terminated subscribers"
    status="terminated"
    empty="Nobody has been terminated."
    row={one => ({
      lines: [join(one.phone, one.location), joined(one)],
      right: one.package_name,
    })}
    go={go}
  />
);

/**
 * Asks for the same status as TerminatedScreen and so lists the same people. It differs in the
 * details: package and account reference here, location and package there.
 */
export const TerminationsScreen = ({ go }: ScreenProps) => (
  <WithStatus
    title="Terminations"
    status="terminated"
    empty="No terminations to show."
    row={one => ({
      lines: [join(one.phone, one.package_name), joined(one)],
      right: one.account_ref,
    })}
    go={go}
  />
);

/**
 * The two figures on top come from the answer and are not counted from the rows. A row is keyed by
 * the suspension's id but opens subscriber_id, so one subscriber can appear in several rows. A
 * suspension without a resumed_date gets no "resumed" text.
 */
export const SuspensionHistoryScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Suspension history"
    load={useLoad(wispSuspensions)}
    rows={answer => answer.suspensions}
    empty="Nobody has ever been suspended."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'Records', value: formatNumber(answer.count) },
          { label: 'Still suspended', value: formatNumber(answer.still_suspended), tone: 'warn' },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [
        join(one.suspended_date, words(one.reason)),
        one.resumed_date && `resumed ${one.resumed_date}`,
      ],
      right: `${one.days_suspended ?? 0} days`,
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);
