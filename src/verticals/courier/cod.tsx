import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  type Line,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  plural,
  RecordList,
  Rows,
  readWhole,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  takeBack,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../kit';
import {
  courierCodRecon,
  courierExpected,
  courierHandover,
  courierHandoverBack,
  courierHandovers,
  courierOwed,
  courierRiders,
  courierSettle,
  type Handover,
  type RiderCod,
} from './calls';
import { COD, takenIn } from './looks';

const inWords = (variance: number, amount = money(Math.abs(variance))) =>
  variance ? `${amount} ${variance > 0 ? 'short' : 'over'}` : 'Matches exactly';
const METHODS = waysToPay('cash', 'mpesa');

/** A rider hands in the cash that he collected. */
export function CourierHandoverScreen() {
  const crew = useLoad(courierRiders);
  const { entry, bind, clear } = useDraft(
    { rider: 0, amount: '', method: 'cash' as Handover['method'] },
    { about: 'rider', stays: ['method'] },
  );
  const rider = crew.data?.riders?.find(({ id }) => id === entry.rider);
  const load = useLoad(courierExpected, rider ? { rider_id: rider.id } : null);
  const save = useSave(courierHandover, {
    refused: 'Could not record handover.',
    done: ({ variance = 0 }, { amount }) => {
      clear();
      said(
        `Handover recorded. Variance: ${inWords(variance, `KSh ${Math.abs(variance)}`)}.`,
        join(rider?.name, money(amount)),
        variance > 0 ? 'warn' : undefined,
      );
    },
  });
  const amount = readWhole(entry.amount);
  const handover = rider &&
    isValid(amount) &&
    amount > 0 && { rider_id: rider.id, amount, method: entry.method };
  const variance = handover && load.data && (load.data.expected ?? 0) - handover.amount;
  return (
    <Page
      title="Rider handover"
      footer={
        <Button label="Record handover" busyLabel="Recording..." {...save.button(handover)} />
      }
    >
      <Loaded load={crew}>
        {({ riders = [] }) => (
          <Choices label="Rider" options={choicesOf(riders)} {...bind('rider')} />
        )}
      </Loaded>
      <Loaded load={load}>
        {({ expected = 0 }) => (
          <Lines
            lines={[
              { label: `Expected COD from ${rider?.name}`, value: money(expected), strong: true },
            ]}
          />
        )}
      </Loaded>
      <Field
        big
        label="Counted cash"
        kind="whole"
        hint="Enter amount handed over"
        {...bind('amount')}
      />
      <Choices label="Method" options={METHODS} {...bind('method')} />
      {typeof variance === 'number' ? (
        <Tip title={`Variance: ${inWords(variance)}`} tone={variance > 0 ? 'warn' : 'good'} />
      ) : null}
      <LastHandovers />
    </Page>
  );
}

function LastHandovers() {
  const last = useLoad(courierHandovers);
  const back = useSave(courierHandoverBack);
  return (
    <Loaded load={last}>
      {({ handovers = [] }) =>
        handovers.length ? (
          <Rows
            label="Last handovers"
            rows={handovers.map(({ id, name, amount, method, time, taken_back }) => ({
              key: id,
              title: name,
              lines: [
                join(
                  METHODS.find(({ value }) => value === method)?.label,
                  takenIn(time),
                  taken_back && 'Taken back',
                ),
              ],
              right: money(amount),
              struck: taken_back,
              actions: [
                !taken_back &&
                  takeBack(back, { handover_id: id }, id, 'handover', join(name, money(amount))),
              ],
            }))}
          />
        ) : null
      }
    </Loaded>
  );
}

type Cod = Omit<RiderCod, 'id' | 'name'>;

/** From what went out to what came back. */
const codLines = ({ dispatched_cod, returned_cod, expected, handed_over }: Cod): Line[] => {
  const out = dispatched_cod - returned_cod - expected;
  return [
    { label: 'Dispatched COD', value: money(dispatched_cod) },
    { label: 'Returned', value: money(returned_cod) },
    {
      label: 'Expected',
      value: money(expected),
      note: out > 0 ? `${money(out)} is still to be collected` : undefined,
    },
    { label: 'Handed over', value: money(handed_over) },
  ];
};

const dayLines = (day: Cod): Line[] => {
  const { variance } = day;
  // What one rider brought too much does not pay for another.
  const over = variance - (day.expected - day.handed_over);
  return [
    ...codLines(day),
    {
      label: 'VARIANCE',
      value: variance ? money(variance) : 'Matches',
      note: over > 0 ? `Others brought ${money(over)} too much` : undefined,
      tone: variance ? COD : 'good',
      strong: true,
    },
  ];
};

const riderLines = (rider: RiderCod): Line[] => {
  const { variance } = rider;
  return [
    ...codLines(rider),
    {
      label: 'Variance',
      value: variance ? inWords(variance) : 'Matches',
      note:
        variance > 0
          ? `${money(variance)} outstanding. Ask before it becomes a pattern.`
          : undefined,
      tone: variance ? COD : 'good',
      strong: true,
    },
  ];
};

/** The day's cash on delivery, of the business and of each rider. */
export function CourierCodReconScreen({ go }: ScreenProps) {
  const recon = useLoad(courierCodRecon);
  return (
    <Page
      title="COD reconciliation"
      action={<Button small label="Record handover" onPress={() => go('courier-handover')} />}
    >
      <Loaded load={recon}>
        {({ riders = [], ...day }) =>
          riders.length ? (
            <>
              <Lines
                lines={dayLines({
                  dispatched_cod: day.total_dispatched ?? 0,
                  returned_cod: day.total_returned ?? 0,
                  expected: day.total_expected ?? 0,
                  handed_over: day.total_handed ?? 0,
                  variance: day.variance ?? 0,
                })}
              />
              {riders.map(rider => (
                <Lines key={rider.id} label={rider.name} lines={riderLines(rider)} />
              ))}
              <Note>
                Run this at the end of every day, while the riders are still here. A variance caught
                today is a conversation. A variance caught next week is an accusation.
              </Note>
            </>
          ) : (
            <Note>No COD parcels dispatched today.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** Who still holds cash on delivery. One tap settles all that a rider owes. */
export function CourierOwedScreen() {
  const owed = useLoad(courierOwed);
  const save = useSave(courierSettle, {
    refused: 'Could not settle.',
    done: (_, { rider_id, amount }) =>
      said(
        `${owed.data?.riders?.find(({ id }) => id === rider_id)?.name} · ${money(amount)} settled`,
        'Pressed by mistake? Take it back under Rider handover.',
      ),
  });
  return (
    <RecordList
      title="COD owed"
      load={owed}
      head={({ total, riders = [] }) =>
        riders.length ? (
          <StatGrid
            stats={[
              {
                label: 'Total owed',
                value: money(total),
                sub: plural(riders.length, 'rider'),
                tone: COD,
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.riders}
      empty="No outstanding COD. Everyone has handed over."
      row={({ id, name, amount }) => ({
        key: id,
        title: name,
        right: money(amount),
        rightTone: COD,
        actions: [
          {
            label: 'Settle',
            busyLabel: 'Settling...',
            ...save.button({ rider_id: id, amount, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}
