import {
  Button,
  ButtonRow,
  callTo,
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
  useLoad,
  useSave,
} from '../../kit';
import {
  courierFailed,
  courierMove,
  courierOverdue,
  courierParcel,
  type Parcel,
  REASONS,
  type State,
} from './calls';
import { COD, parcelRow, parcelSearch, stateLook } from './looks';

const BACK = { label: 'Back to the counter', to: 'received' } as const;
/** What the desk can do with a parcel, by how it stands. What can't be undone is asked first. */
const MOVES: Partial<Record<State, { label: string; to: keyof typeof MOVED; sure?: string }[]>> = {
  received: [
    { label: 'Void parcel', to: 'void', sure: 'Record it again if something was typed wrong.' },
  ],
  dispatched: [BACK],
  in_transit: [BACK],
  delivered: [
    {
      label: 'Not delivered',
      to: 'dispatched',
      sure: 'Its rider has it on his list again, and owes nothing for it.',
    },
  ],
  failed: [
    { label: 'Deliver again', to: 'received' },
    { label: 'Return to sender', to: 'returned', sure: 'It does not go out again.' },
  ],
};
const MOVED = {
  received: 'waits for dispatch',
  dispatched: 'is with its rider again',
  returned: 'is returned to its sender',
  void: 'is void',
};

function useMoves(parcels: readonly Parcel[] = []) {
  const save = useSave(courierMove, {
    done: (_, { parcel_id, state }) =>
      said(`${parcels.find(({ id }) => id === parcel_id)?.tracking_number} ${MOVED[state]}`),
  });
  return ({ id: parcel_id, tracking_number, state }: Parcel) =>
    (MOVES[state] ?? []).map(({ label, to, sure }) => ({
      label,
      ...save.button(
        { parcel_id, state: to },
        parcel_id,
        sure ? [`${label}: ${tracking_number}?`, sure, label] : undefined,
      ),
    }));
}

/** One parcel: what is known of it, and what became of it. */
export function CourierParcelDetailScreen({ parcelId }: ScreenProps & { parcelId: number }) {
  const load = useLoad(courierParcel, { parcel_id: parcelId });
  const { parcel } = load.data ?? {};
  const moves = useMoves(parcel && [parcel]);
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
                  { label: 'Phone', value: parcel.receiver_phone ?? '' },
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
              <ButtonRow>
                {[...callTo(parcel.receiver_phone), ...moves(parcel)].map(action => (
                  <Button key={action.label} small secondary {...action} />
                ))}
              </ButtonRow>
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

/** What could not be delivered, and why. It goes out again, or back to its sender. */
export function CourierFailedScreen({ go }: ScreenProps) {
  const failed = useLoad(courierFailed);
  const moves = useMoves(failed.data?.parcels);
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
          ink: 'bad',
        },
        onPress: () => go('courier-parcel-detail', { parcelId: parcel.id }),
        actions: moves({ ...parcel, state: 'failed' }),
      })}
    />
  );
}
