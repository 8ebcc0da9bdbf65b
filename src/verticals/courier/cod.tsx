import {
  ask,
  Button,
  Choices,
  choicesOf,
  colors,
  Field,
  isValid,
  join,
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
  useDraft,
  useLoad,
  useSave,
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

const inWords = (variance: number, write = money) =>
  variance ? `${write(Math.abs(variance))} ${variance > 0 ? 'short' : 'over'}` : 'Matches exactly';
const METHODS = { cash: 'Cash', mpesa: 'M-Pesa' };

/** A rider hands in the cash that he collected. */
export function CourierHandoverScreen() {
  const crew = useLoad(courierRiders);
  const { entry, bind, clear } = useDraft(
    {
      rider: 0,
      amount: '',
      method: 'cash' as 'cash' | 'mpesa',
    },
    { about: 'rider', stays: ['method'] },
  );
  const rider = crew.data?.riders?.find(({ id }) => id === entry.rider);
  const load = useLoad(courierExpected, rider ? { rider_id: rider.id } : null);
  const last = useLoad(courierHandovers);
  // Once it is done, another rider's figure is read when he is chosen.
  const reload = () => Promise.all([load.reload(), last.reload()]).then(() => true);
  const save = useSave(courierHandover, {
    refused: 'Could not record handover.',
    reload,
    done: ({ variance = 0 }, { amount }) => {
      clear();
      said(
        `Handover recorded. Variance: ${inWords(variance, sent => `KSh ${sent}`)}.`,
        join(rider?.name, money(amount)),
        variance ? 'warn' : undefined,
      );
    },
  });
  const back = useSave(courierHandoverBack, { reload });
  const takeBack = async ({ id, name, amount }: Handover) => {
    const what = `${name} · ${money(amount)}`;
    if (!(await ask('Take this handover back?', what, 'Take back'))) return;
    if (await back.send({ handover_id: id }, id)) said(`${what} taken back`);
  };
  const amount = readWhole(entry.amount);
  const handover = rider &&
    isValid(amount) &&
    amount > 0 && { rider_id: rider.id, amount, method: entry.method };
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
      <Choices
        label="Method"
        options={[
          { value: 'cash', label: METHODS.cash },
          { value: 'mpesa', label: METHODS.mpesa },
        ]}
        {...bind('method')}
      />
      {handover && load.data ? (
        <Tip
          title={`Variance: ${inWords((load.data.expected ?? 0) - handover.amount)}`}
          tone={(load.data.expected ?? 0) === handover.amount ? 'good' : 'warn'}
        />
      ) : null}
      <Loaded load={last}>
        {({ handovers = [] }) =>
          handovers.length ? (
            <Rows
              label="Last handovers"
              rows={handovers.map(one => ({
                key: one.id,
                title: one.name,
                lines: [
                  join(METHODS[one.method], takenIn(one.time), one.taken_back && 'Taken back'),
                ],
                right: money(one.amount),
                struck: one.taken_back,
                actions: one.taken_back
                  ? []
                  : [
                      {
                        label: 'Take back',
                        busy: back.sending(one.id),
                        onPress: () => takeBack(one),
                      },
                    ],
              }))}
            />
          ) : null
        }
      </Loaded>
    </Page>
  );
}

const codLines = (cod: Omit<RiderCod, 'id' | 'name'>, rider?: string) => {
  const out = cod.dispatched_cod - cod.returned_cod - cod.expected;
  const over = cod.variance - (cod.expected - cod.handed_over);
  return [
    { label: 'Dispatched COD', value: money(cod.dispatched_cod) },
    { label: 'Returned', value: money(cod.returned_cod) },
    {
      label: 'Expected',
      value: money(cod.expected),
      note: out > 0 ? `${money(out)} is still to be collected` : undefined,
    },
    { label: 'Handed over', value: money(cod.handed_over) },
    {
      label: rider ? 'Variance' : 'VARIANCE',
      value: cod.variance ? (rider ? inWords : money)(cod.variance) : 'Matches',
      note:
        rider && cod.variance > 0
          ? `${money(cod.variance)} outstanding. Ask before it becomes a pattern.`
          : over > 0
            ? `Others brought ${money(over)} too much`
            : undefined,
      tone: cod.variance ? COD : colors.deep,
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
                lines={codLines({
                  dispatched_cod: day.total_dispatched ?? 0,
                  returned_cod: day.total_returned ?? 0,
                  expected: day.total_expected ?? 0,
                  handed_over: day.total_handed ?? 0,
                  variance: day.variance ?? 0,
                })}
              />
              {riders.map(rider => (
                <Lines key={rider.id} label={rider.name} lines={codLines(rider, rider.name)} />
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
    reload: owed.reload,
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
            busy: save.sending(id),
            onPress: () => save.send({ rider_id: id, amount, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}
