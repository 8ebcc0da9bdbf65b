/*
 * Gives the signed-in rider the day's parcels, the COD still held and the earnings. The list of
 * deliveries is also where a parcel is ended: a row's button notes the parcel's id and the
 * outcome, and that note opens one of two forms in a sheet. The form sends its fields together
 * with the parcel's id. COD and earnings are plain readings of one load each.
 */
import { useState } from 'react';
import {
  EntryForm,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  Sheet,
  StatGrid,
  Tip,
  useLoad,
} from '../../kit';
import {
  courierDeliver,
  courierFail,
  courierMyCod,
  courierMyDeliveries,
  courierMyEarnings,
  type FailReason,
  type Parcel,
  REASONS,
} from './calls';
import { COD, codLine, parcelRow, parcelSearch } from './looks';

/**
 * Decides both which rows get buttons and whether an open form may stay, so the two can't
 * disagree.
 */
const isUnderWay = ({ state }: Parcel) => ['dispatched', 'in_transit'].includes(state);

/** What the signed-in rider has to deliver today. */
export function MyDeliveriesScreen({ go }: ScreenProps) {
  const mine = useLoad(courierMyDeliveries);
  // Holds the id and the outcome, not the parcel, so that every render looks the parcel up in the
  // latest list.
  const [ending, setEnding] = useState<{ id: number; how: 'delivered' | 'failed' }>();
  const { id, how } = ending ?? {};
  // One that has arrived or failed meanwhile ends no more.
  const parcel = mine.data?.parcels?.find(one => one.id === id && isUnderWay(one));
  // What both forms have in common, or undefined when there is nothing to end. If a fresh list
  // shows parcel 7 as delivered, the search above finds none, form is undefined and the sheet
  // goes, even though ending still holds 7. The title serves again in the message after saving.
  const form = parcel && {
    id: parcel.id,
    title: `${parcel.tracking_number} - ${parcel.receiver_name}`,
    // Clearing the note is what closes either sheet.
    onClose: () => setEnding(undefined),
  };
  // The second branch of the sheets needs no test of its own: how has two values, so a form that
  // isn't for "delivered" is for "failed". The reasons to choose from are built from REASONS, and
  // since Object.entries types its keys as plain strings, they are cast back to FailReason.
  return (
    <>
      <RecordList
        title="My deliveries"
        load={mine}
        head={({ counts }) => (
          <StatGrid
            stats={[
              { label: 'Total', value: counts?.total ?? 0 },
              { label: 'Delivered', value: counts?.delivered ?? 0, tone: 'good' },
              { label: 'Remaining', value: counts?.remaining ?? 0, tone: COD },
              { label: 'Failed', value: counts?.failed ?? 0, tone: 'bad' },
            ]}
          />
        )}
        rows={answer => answer.parcels}
        search={parcelSearch}
        empty="No deliveries assigned to you today."
        row={parcel => ({
          ...parcelRow(parcel, parcel.destination),
          // Comes after the spread of parcelRow, as do the actions, so a field of the same name in
          // that row would give way to these.
          onPress: () => go('courier-parcel-detail', { parcelId: parcel.id }),
          actions: isUnderWay(parcel)
            ? [
                {
                  label: 'Mark delivered',
                  secondary: false,
                  // Only opens the form; nothing is sent until the rider confirms there.
                  onPress: () => setEnding({ id: parcel.id, how: 'delivered' }),
                },
                {
                  label: 'Mark failed',
                  danger: true,
                  // Replaces whatever was noted before, so one sheet at most is open.
                  onPress: () => setEnding({ id: parcel.id, how: 'failed' }),
                },
              ]
            : [],
        })}
      />
      {form && how === 'delivered' ? (
        <Sheet title="Mark delivered" onClose={form.onClose}>
          <EntryForm
            {...form}
            fields={{
              pod_receiver_confirm: {
                label: 'Receiver confirmation (optional)',
                hint: 'Receiver name or signature',
              },
            }}
            call={courierDeliver}
            entry={typed => ({ parcel_id: form.id, ...typed })}
            refused="Could not mark delivered."
            button="Confirm delivery"
            done={() => [`${form.title} delivered`]}
          >
            {() => <Tip tone="warn" title={codLine(parcel.cod_amount)} />}
          </EntryForm>
        </Sheet>
      ) : form ? (
        <Sheet title="Mark failed" onClose={form.onClose}>
          <EntryForm
            {...form}
            fields={{
              fail_reason: {
                label: 'Reason',
                options: Object.entries(REASONS).map(([value, label]) => ({
                  value: value as FailReason,
                  label,
                  fill: 'bad',
                })),
                need: true,
              },
              fail_note: { label: 'Note (optional)', hint: 'Additional details' },
            }}
            call={courierFail}
            entry={typed => ({ parcel_id: form.id, ...typed })}
            refused="Could not mark failed."
            button="Confirm failure"
            danger
            done={(_, { fail_reason }) => [`${form.title} failed`, REASONS[fail_reason]]}
          />
        </Sheet>
      ) : null}
    </>
  );
}

/** The cash on delivery that the signed-in rider still has to hand over. */
export function MyCodScreen() {
  // The outstanding total rules both the head and the rows. When it is 0 or missing, the rider
  // reads that nothing is owed and the rows are forced empty, whatever parcels_with_cod holds, so
  // the two never contradict each other.
  const held = useLoad(courierMyCod);
  return (
    <RecordList
      title="My COD"
      load={held}
      head={({ total_outstanding: total = 0 }) =>
        total ? (
          <StatGrid stats={[{ label: 'Total to hand over', value: money(total), tone: COD }]} />
        ) : (
          <Tip title="No COD to hand over. You are clear." />
        )
      }
      rows={answer => (answer.total_outstanding ? answer.parcels_with_cod : [])}
      row={({ id, tracking_number, receiver_name, cod_amount }) => ({
        key: id,
        title: tracking_number,
        lines: [receiver_name],
        right: money(cod_amount),
        rightTone: COD,
      })}
    />
  );
}

/**
 * The number of deliveries decides between figures and note. A rate that is missing or 0 is shown
 * as 50. That is for display only: the total is the server's and isn't count times rate, so
 * changing the 50 changes no earnings.
 */
export function MyEarningsScreen() {
  const earnings = useLoad(courierMyEarnings);
  return (
    <Page title="My earnings">
      <Loaded load={earnings}>
        {({ total, deliveries_count: count, rate }) =>
          count ? (
            <>
              <StatGrid stats={[{ label: 'Total earned', value: money(total), tone: 'good' }]} />
              <Lines
                lines={[
                  { label: 'Deliveries', value: count },
                  { label: 'Rate per delivery', value: money(rate || 50) },
                  { label: 'Total', value: money(total), strong: true },
                ]}
              />
            </>
          ) : (
            <Note>No earnings yet this period.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
