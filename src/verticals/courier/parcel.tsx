import {
  ErrorLine,
  Lines,
  Loaded,
  money,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  tw,
  useLoad,
  useSave,
} from '../../kit';
import { courierCameBack, courierFailed, courierOverdue, courierParcel, REASONS } from './calls';
import { COD, parcelRow, parcelSearch, stateLook } from './looks';

/** One parcel: what is known of it, and what became of it. */
export function CourierParcelDetailScreen({ parcelId }: ScreenProps & { parcelId: number }) {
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
                  ...(parcel.cod_amount > 0
                    ? [{ label: 'COD', value: money(parcel.cod_amount), tone: COD }]
                    : []),
                ]}
              />
              <Lines
                lines={[
                  { label: 'Sender', value: parcel.sender },
                  { label: 'Receiver', value: parcel.receiver_name },
                  { label: 'Phone', value: parcel.receiver_phone },
                  { label: 'Destination', value: parcel.destination },
                  { label: 'Zone', value: parcel.zone ?? '' },
                  { label: 'Service', value: parcel.service },
                  ...[
                    { label: 'Rider', value: parcel.rider ?? '' },
                    { label: 'Description', value: parcel.description ?? '' },
                    { label: 'Promised by', value: parcel.promised_by ?? '' },
                  ].filter(({ value }) => value),
                ]}
              />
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
export function CourierOverdueScreen({ go }: ScreenProps) {
  const overdue = useLoad(courierOverdue);
  return (
    <RecordList
      title="Overdue parcels"
      line={({ parcels = [] }) => `${parcels.length} overdue`}
      load={overdue}
      rows={answer => answer.parcels}
      search={parcelSearch}
      empty="No overdue parcels. Everything is on time."
      row={parcel => ({
        ...parcelRow(parcel, parcel.zone, parcel.rider),
        onPress: () => go('courier-parcel-detail', { parcelId: parcel.id }),
      })}
    />
  );
}

const BACK = { received: 'waits for dispatch', returned: 'is returned to its sender' };

/** What could not be delivered, and why. It goes out again, or back to its sender. */
export function CourierFailedScreen({ go }: ScreenProps) {
  const failed = useLoad(courierFailed);
  const save = useSave(courierCameBack, { reload: failed.reload });
  return (
    <RecordList
      title="Failed deliveries"
      line={({ parcels = [] }) => `${parcels.length} failed`}
      load={failed}
      rows={answer => answer.parcels}
      search={parcelSearch}
      empty="No failed deliveries today."
      row={parcel => ({
        ...parcelRow(parcel, parcel.rider),
        pill: {
          text: REASONS[parcel.fail_reason ?? 'other'] ?? parcel.fail_reason,
          fill: tw.red50,
          ink: tw.red700,
        },
        onPress: () => go('courier-parcel-detail', { parcelId: parcel.id }),
        actions: [
          { label: 'Deliver again', state: 'received' as const },
          { label: 'Return to sender', state: 'returned' as const },
        ].map(({ label, state }) => ({
          label,
          disabled: save.sending(parcel.id),
          onPress: async () => {
            if (await save.send({ parcel_id: parcel.id, state }, parcel.id))
              said(`${parcel.tracking_number} ${BACK[state]}`);
          },
        })),
      })}
    />
  );
}
