/*
 * Runs the fleet's bikes in the standalone app: listing them, adding one, handing them to riders,
 * changing their status and watching their papers. The list, the assignments and the status screen
 * read the same bikes call. Adding, assigning and changing status all go through one save call,
 * and the fields sent tell it which is meant. STATUS holds the look of each status, and the order
 * of its keys also sets the order on the status screen.
 */
import {
  Button,
  choicesOf,
  EntryForm,
  join,
  Loaded,
  LoadFailure,
  money,
  Page,
  Picker,
  plural,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  tw,
  useLoad,
  useSave,
} from '../../../kit';
import { badPill, goodPill, owedPill, quietPill, worstPill } from '../looks';
import { bodaRiders } from '../riders/calls';
import {
  type Bike,
  type BikeStatus,
  bodaStandaloneBikeModels,
  bodaStandaloneBikeSave,
  bodaStandaloneBikes,
  bodaStandaloneDocuments,
} from './calls';

/**
 * The order of these keys matters: ORDER is taken from it, and with it the sections and buttons of
 * the status screen. A new status needs an entry here before that screen can show it.
 */
const STATUS = {
  earning: goodPill('Earning'),
  idle: owedPill('Idle'),
  repair: badPill('In Repair'),
  // Its red is lost on a dark page.
  stolen: { ...worstPill('Stolen'), fill: tw.red50 },
  sold: quietPill('Sold'),
};
/**
 * Object.keys gives plain strings, hence the cast. It holds only while the keys above are exactly
 * the values of BikeStatus.
 */
const ORDER = Object.keys(STATUS) as BikeStatus[];

/**
 * An empty model counts as unknown too, not just a missing one.
 */
const nameOf = (bike: Bike, unknown = 'Unknown') => join(bike.plate, bike.model || unknown);

/** The fleet at a glance. */
export function BikesScreen({ link }: ScreenProps) {
  // The tiles come from the statuses found in the list, so one that no bike has gets no tile: 7
  // earning and 3 idle bikes make two tiles, 7 and 3.
  const bikes = useLoad(bodaStandaloneBikes);
  return (
    <RecordList
      title="Bikes"
      action={<Button small label="+ Add bike" onPress={link('newbike')} />}
      load={bikes}
      empty={['No bikes registered', 'Add your first bike to get started.']}
      search={{
        hint: 'Search a plate or rider',
        texts: ({ plate, model, rider_name }) => [plate, model, rider_name],
      }}
      head={list => (
        <StatGrid
          stats={[...new Set(list.map(({ status }) => status))].map(status => ({
            label: (STATUS[status] ?? STATUS.earning).text,
            value: list.filter(bike => bike.status === status).length,
          }))}
        />
      )}
      row={bike => ({
        key: bike.id,
        title: nameOf(bike, 'Unknown model'),
        lines: [
          join(
            bike.rider_name ? `Rider: ${bike.rider_name}` : 'No rider assigned',
            bike.purchase_price && money(bike.purchase_price),
          ),
        ],
        pill: STATUS[bike.status] ?? STATUS.earning,
      })}
    />
  );
}

/** Brings a bike into the fleet. */
export function NewBikeScreen() {
  // The form does not wait for the models. "Another", sent as 0, is added by hand and chosen at
  // the start, so a bike can be entered even if the models fail to load. The closing message
  // prefers the plate the server answers with over the typed one.
  const models = useLoad(bodaStandaloneBikeModels);
  return (
    <Page title="New bike">
      <LoadFailure load={models} />
      <EntryForm
        fields={{
          plate: {
            label: 'Number plate',
            kind: 'reference',
            hint: 'KMFA 123B',
            big: true,
            need: 'Plate first',
          },
          model_id: {
            label: 'Model',
            options: [...choicesOf(models.data), { value: 0, label: 'Another' }],
            start: 0,
          },
          purchase_price: {
            label: 'What it cost',
            kind: 'amount',
            hint: 'KSh 180,000',
            ifEmpty: 0,
          },
        }}
        call={bodaStandaloneBikeSave}
        button="Add the bike"
        tells
        done={({ plate }, typed) => ['Added', `${plate || typed.plate} added to the fleet.`]}
      />
    </Page>
  );
}

/** Hands bikes to riders, and takes them back. */
export function AssignmentsScreen() {
  const bikes = useLoad(bodaStandaloneBikes);
  const riders = useLoad(bodaRiders);
  // Sends are keyed by bike id, so only the button of the bike being saved shows as busy.
  const save = useSave(bodaStandaloneBikeSave);
  // Riders who already have a bike, so that the picker offers only the others. A bike without a
  // rider adds undefined or 0, which is no rider's id.
  const taken = new Set(bikes.data?.map(({ rider_id }) => rider_id));
  // A rider_id of 0 counts as unassigned, like a missing one. With 12 bikes and 9 assigned, the
  // second tile shows 3.
  const assigned = bikes.data?.filter(({ rider_id }) => rider_id).length ?? 0;
  return (
    <RecordList
      title="Assignments"
      load={bikes}
      empty="No bikes registered"
      head={list =>
        list.length ? (
          <StatGrid
            stats={[
              { label: 'Assigned', value: assigned, tone: 'good' },
              { label: 'Unassigned', value: list.length - assigned, tone: 'warn' },
            ]}
          />
        ) : null
      }
      row={bike => ({
        key: bike.id,
        title: nameOf(bike),
        actions: bike.rider_name
          ? [
              {
                label: `${bike.rider_name} ×`,
                busy: save.sending(bike.id),
                // Sending rider_id 0 is what takes the bike back. The message appears only if the
                // send succeeded.
                onPress: async () => {
                  const { id: bike_id, plate, rider_name } = bike;
                  if (await save.send({ bike_id, plate, rider_id: 0 }, bike_id))
                    said(`${plate} taken back from ${rider_name}`);
                },
              },
            ]
          : [],
      })}
      openLabel="Assign rider"
      open={({ id: bike_id, plate, rider_name }, close) =>
        rider_name ? null : (
          <Loaded load={riders}>
            {({ riders: all = [] }) => (
              <Picker
                label="Who gets it?"
                hint="Search a rider"
                empty="No available riders"
                value={undefined}
                onChange={async rider_id => {
                  // An empty choice must stop here, because a rider_id of 0 would be sent as
                  // taking the bike back. After a failed send the picker stays open for another
                  // try.
                  if (!rider_id || !(await save.send({ bike_id, plate, rider_id }, bike_id)))
                    return;
                  // Looks the name up among all riders, not among the free ones offered, since by
                  // now he may count as taken.
                  said(`${plate} is with ${all.find(({ id }) => id === rider_id)?.name}`);
                  close();
                }}
                options={choicesOf(
                  all.filter(rider => !taken.has(rider.id)),
                  ({ phone }) => phone,
                )}
              />
            )}
          </Loaded>
        )
      }
    />
  );
}

/** The bikes by what they do now, and a way to change it. */
export function StatusScreen() {
  const bikes = useLoad(bodaStandaloneBikes);
  // The save call also accepts new bikes and handovers, so the check for a status narrows the type
  // before its text is looked up.
  const save = useSave(bodaStandaloneBikeSave, {
    done: (_, sent) => 'status' in sent && said(join(sent.plate, STATUS[sent.status].text)),
  });
  // Serves both the rows and the count in each heading, and gives an empty list until the bikes
  // are loaded.
  const withStatus = (status: BikeStatus) =>
    bikes.data?.filter(bike => bike.status === status) ?? [];
  // Rows follow ORDER, so bikes of one status stand together, and a status outside ORDER would not
  // be listed. Each bike gets a button for every status but its own: an idle one can go to
  // Earning, In Repair, Stolen or Sold.
  return (
    <RecordList
      title="Bike status"
      load={bikes}
      rows={() => ORDER.flatMap(withStatus)}
      empty={bikes.data?.length ? undefined : 'No bikes registered'}
      section={({ status }) => join(STATUS[status].text, plural(withStatus(status).length, 'bike'))}
      row={bike => ({
        key: bike.id,
        title: nameOf(bike),
        lines: [bike.rider_name || 'Unassigned'],
        pill: STATUS[bike.status],
        actions: ORDER.filter(status => status !== bike.status).map(status => ({
          label: `→ ${STATUS[status].text}`,
          ...save.button({ bike_id: bike.id, plate: bike.plate, status }, bike.id),
        })),
      })}
    />
  );
}

/**
 * A kind of paper not named here is shown under its raw doc_type.
 */
const PAPERS: Record<string, string> = {
  insurance: 'Insurance',
  inspection: 'Inspection',
  licence: 'Licence',
  permit: 'Permit',
};
/**
 * Holds just the states that need attention. Whatever is not in it gets the "Valid" pill.
 */
const VALIDITY: Record<string, ReturnType<typeof goodPill>> = {
  expiring: owedPill('Expiring Soon'),
  expired: badPill('Expired'),
};

/** What each bike must carry, and until when it counts. */
export function PapersScreen() {
  // The tip above the list appears only when something is expired or about to be. One expired
  // paper is enough to turn it red, however many are merely expiring.
  const papers = useLoad(bodaStandaloneDocuments);
  return (
    <RecordList
      title="Bike documents"
      load={papers}
      rows={answer => answer.documents}
      empty={['No documents tracked', 'Add documents to your bikes to track expiry.']}
      search={{ hint: 'Search a plate', texts: ({ bike_plate }) => [bike_plate] }}
      head={({ documents = [], expired = 0, expiring = 0 }) =>
        documents.length && (expired || expiring) ? (
          <Tip
            tone={expired ? 'bad' : 'warn'}
            title={join(expired && `${expired} expired`, expiring && `${expiring} expiring soon`)}
          />
        ) : null
      }
      row={({ id, bike_plate, doc_type, expiry_date, renewal_cost, state }) => ({
        key: id,
        title: join(bike_plate, PAPERS[doc_type] ?? doc_type),
        lines: [join(`Expires ${expiry_date}`, renewal_cost && money(renewal_cost))],
        pill: VALIDITY[state] ?? goodPill('Valid'),
      })}
    />
  );
}
