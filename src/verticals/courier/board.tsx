/*
 * Shows parcels in columns by state and sends the waiting ones out with a rider. Both screens read
 * courierBoard: the board draws its states, while dispatch takes the `received` parcels and pairs
 * them with the riders from courierRiders. The dispatch draft holds only ids; the rider, the
 * options and the request are worked out again from the loaded data on each render. The button's
 * label and what it sends hang on the same `dispatch` value, so they cannot disagree.
 */
import {
  Board,
  Button,
  Choices,
  choicesOf,
  join,
  Link,
  Loaded,
  matches,
  money,
  Note,
  Page,
  type ScreenProps,
  StatGrid,
  said,
  Ticks,
  tickedOf,
  titled,
  useDraft,
  useLoad,
  useSave,
  useSearch,
} from '../../kit';
import { courierBoard, courierDispatch, courierRiders, STATES } from './calls';
import { codLine, elapsed, parcelRow, parcelSearch, stateLook } from './looks';

/** Every parcel by how far it has come. */
export function BoardScreen({ go }: ScreenProps) {
  const board = useLoad(courierBoard);
  // The search narrows the cards alone. Tiles and column heads keep the server's counts, so a
  // column of 5 with 2 matches still says 5 above 2 cards.
  const [wanted, search] = useSearch(parcelSearch.hint);
  return (
    <Page title="The board">
      <Loaded load={board} failed="Could not load the board.">
        {({ by_state = {}, counts = {} }) => (
          <>
            <StatGrid
              stats={STATES.map(state => ({
                label: titled(state),
                value: counts[state] ?? 0,
                tone: stateLook(state).ink,
              }))}
            />
            {Object.values(counts).some(Boolean) ? (
              <>
                {search}
                <Board
                  wanted={wanted}
                  empty="No parcels"
                  columns={STATES.map(state => ({
                    title: titled(state),
                    count: String(counts[state] ?? 0),
                    rows: (by_state[state] ?? [])
                      .filter(parcel => matches(wanted, ...parcelSearch.texts(parcel)))
                      .map(parcel => ({
                        ...parcelRow(parcel, parcel.zone, parcel.rider, elapsed(parcel.time)),
                        right: money(parcel.delivery_fee),
                        pill: stateLook(state),
                        onPress: () => go('courier-parcel-detail', { parcelId: parcel.id }),
                      })),
                  }))}
                />
              </>
            ) : (
              <>
                <Note>No parcels on the board. Record one to get started.</Note>
                <Button label="Record parcel" onPress={() => go('courier-record')} />
              </>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Hands the waiting parcels to a rider. */
export function DispatchScreen() {
  const board = useLoad(courierBoard);
  const crew = useLoad(courierRiders);
  // Rider 0 means that none is chosen yet. `stays` names the rider but not the ticks, which belong
  // to one dispatch only.
  const { entry, bind, edit, form } = useDraft(
    { ticked: [] as number[], rider: 0 },
    { stays: ['rider'] },
  );
  const save = useSave(courierDispatch, {
    form,
    refused: 'Could not dispatch parcels.',
    // Number and name come from the answer, so the message tells what the server did and not what
    // was ticked.
    done: ({ dispatched_count, rider_name }) => {
      said(`${dispatched_count} parcels dispatched to ${rider_name}. They will see them now.`);
    },
  });

  // An empty list stands in until the load arrives, and also when the answer has no `received`
  // state, since by_state is partial.
  const waiting = board.data?.by_state?.received ?? [];
  const riders = crew.data?.riders ?? [];
  const rider = riders.find(({ id }) => id === entry.rider);
  // A parcel whose zone is missing or empty goes under 'Unknown', so it still gets a group and can
  // be ticked.
  const options = waiting.map(parcel => ({
    value: parcel.id,
    label: parcel.tracking_number,
    sub: join(parcel.receiver_name, money(parcel.delivery_fee), codLine(parcel.cod_amount)),
    zone: parcel.zone || 'Unknown',
  }));
  // Everything below counts and sends this list, drawn from the current options, and not
  // entry.ticked itself.
  const parcel_ids = tickedOf(options, entry.ticked);
  // With 3 waiting, 3 ticked turns the link into 'Deselect all' and 2 leave it at 'Select all'. It
  // is true for 0 waiting as well, but then the link is not drawn.
  const isFull = parcel_ids.length === waiting.length;
  // A Set keeps the order of insertion, so the zones stand in the order of their first waiting
  // parcel.
  const zones = [...new Set(options.map(({ zone }) => zone))];
  // Falsy, as undefined or 0, until a rider and at least one parcel are chosen; the label then
  // asks for the selection.
  const dispatch = rider && parcel_ids.length && { parcel_ids, rider_id: rider.id };
  return (
    <Page
      title="Dispatch"
      line={
        board.data && crew.data
          ? `${waiting.length} parcels waiting · ${riders.length} riders available`
          : undefined
      }
      footer={
        waiting.length ? (
          <Button
            label={
              dispatch
                ? `Dispatch ${parcel_ids.length} parcels to ${rider.name}`
                : 'Select parcels and a rider'
            }
            busyLabel="Dispatching..."
            {...save.button(dispatch)}
          />
        ) : null
      }
    >
      <Loaded load={board} failed="Could not load parcels.">
        {() =>
          waiting.length ? (
            <>
              <Link
                label={`${isFull ? 'Deselect' : 'Select'} all (${waiting.length})`}
                onPress={() => edit({ ticked: isFull ? [] : waiting.map(({ id }) => id) })}
              />
              {zones.map(zone => {
                const here = options.filter(option => option.zone === zone);
                // Each group gets the ticks of all zones because what it hands to onChange
                // replaces the whole list. Given only its own, it could not keep those made in
                // other zones.
                return (
                  <Ticks
                    key={zone}
                    label={`${zone} (${here.length})`}
                    options={here}
                    value={parcel_ids}
                    onChange={ticked => edit({ ticked })}
                  />
                );
              })}
              <Loaded load={crew}>
                {() =>
                  riders.length ? (
                    <Choices
                      label="Assign to rider"
                      options={choicesOf(riders)}
                      {...bind('rider')}
                    />
                  ) : (
                    <Note>No riders available. Add one in Settings.</Note>
                  )
                }
              </Loaded>
            </>
          ) : (
            <Note>No parcels waiting for dispatch.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
