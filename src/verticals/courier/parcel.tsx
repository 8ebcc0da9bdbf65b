/*
 * Shows one parcel in full, and two lists of parcels that went wrong: the late and the failed. A
 * tap on a list row passes the parcel's id through go to the detail screen, which loads that
 * parcel afresh and takes nothing from the row. Both lists use the same search, and both leave the
 * sorting out of what is late or failed to the server.
 */
import {
  Button,
  callTo,
  ErrorLine,
  join,
  Lines,
  Loaded,
  money,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { courierFailed, courierOverdue, courierParcel, REASONS } from './calls';
import { COD, parcelSearch, stateLook } from './looks';

/** One parcel: what is known of it, and what became of it. */
export function ParcelDetailScreen({ parcelId }: ScreenProps & { parcelId: number }) {
  // The parcel is taken from the load here, outside Loaded, because the page's title and pill need
  // it too. Until an answer is there, the empty object keeps the destructuring from throwing, the
  // title is "Parcel" and there is no pill. An answer that holds no parcel ends in the same error
  // text as a failed load. Details without a value are filtered out, and the COD box appears only
  // for an amount above 0.
  const load = useLoad(courierParcel, { parcel_id: parcelId });
  const { parcel } = load.data ?? {};
  return (
    <Page
      title={parcel?.tracking_number ?? 'Parcel'}
      action={parcel && <Pill {...stateLook(parcel.state)} />}
    >
      <Loaded load={load} failed="Could not load parcel details.">
        {({ history = [] }) =>
          parcel ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Delivery fee', value: money(parcel.delivery_fee) },
                  parcel.cod_amount > 0 && {
                    label: 'COD',
                    value: money(parcel.cod_amount),
                    tone: COD,
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Sender', value: parcel.sender },
                  { label: 'Receiver', value: parcel.receiver_name },
                  { label: 'Phone', value: parcel.receiver_phone },
                  { label: 'Destination', value: parcel.destination },
                  { label: 'Zone', value: parcel.zone },
                  { label: 'Service', value: parcel.service },
                  { label: 'Rider', value: parcel.rider },
                  { label: 'Description', value: parcel.description },
                  { label: 'Promised by', value: parcel.promised_by },
                ].filter(({ value }) => value)}
              />
              {callTo(parcel.receiver_phone).map(call => (
                <Button key={call.label} small secondary {...call} />
              ))}
              <Rows
                label="History"
                rows={history.map(({ event, time }) => ({ title: event, lines: [time] }))}
              />
            </>
          ) : (
            <ErrorLine>Could not load parcel details.</ErrorLine>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What should have arrived by now. */
export function OverdueScreen({ go }: ScreenProps) {
  // The line above the list is empty for no parcels, so "0 overdue" is never shown beside the text
  // for an empty list.
  const overdue = useLoad(courierOverdue);
  return (
    <RecordList
      title="Overdue parcels"
      line={({ parcels = [] }) => (parcels.length ? `${parcels.length} overdue` : '')}
      load={overdue}
      rows={answer => answer.parcels}
      search={parcelSearch}
      empty="No overdue parcels. Everything is on time."
      emptyTone="good"
      row={({ id, tracking_number, receiver_name, zone, rider }) => ({
        key: id,
        title: tracking_number,
        lines: [receiver_name, join(zone, rider)],
        // Both the screen's key and the name parcelId must match the entry in the table of
        // screens.
        onPress: () => go('courier-parcel-detail', { parcelId: id }),
      })}
    />
  );
}

/** What could not be delivered, and why. */
export function FailedScreen({ go }: ScreenProps) {
  // A reason that REASONS doesn't know is shown as the server wrote it, and a parcel without a
  // reason gets no pill.
  const failed = useLoad(courierFailed);
  return (
    <RecordList
      title="Failed deliveries"
      line={({ parcels = [] }) => (parcels.length ? `${parcels.length} failed` : '')}
      load={failed}
      rows={answer => answer.parcels}
      search={parcelSearch}
      empty="No failed deliveries today."
      emptyTone="good"
      row={({ id, tracking_number, receiver_name, rider, fail_reason: why }) => ({
        key: id,
        title: tracking_number,
        lines: [receiver_name, rider],
        pill: why && { text: REASONS[why] ?? why, ink: 'bad' },
        // The same detail screen as for overdue parcels, so key and parameter have to change in
        // both places together.
        onPress: () => go('courier-parcel-detail', { parcelId: id }),
      })}
    />
  );
}
