/*
 * Runs the daily side of the daycare: the weekly menu, the dashboard, the staff rota, the bus
 * routes and messages to parents. The dashboard and the rota just read an answer and draw it. The
 * menu and the message keep a draft, build the request from it at each render and give it to the
 * save button, which gets a falsy value while there is nothing fit to send. On the routes, opening
 * one leads to a boarding panel, where a tap on a child sends a request at once, with no draft
 * between.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  FormCard,
  formatDay,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  owedTone,
  Page,
  Picker,
  RecordList,
  SectionLabel,
  StatGrid,
  said,
  Ticks,
  Tip,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareChildren } from '../calls';
import {
  daycareStandaloneBoard,
  daycareStandaloneDashboard,
  daycareStandaloneMenu,
  daycareStandaloneMessage,
  daycareStandaloneRota,
  daycareStandaloneRoutes,
  daycareStandaloneTemplates,
  type Route,
} from './calls';

/**
 * The keys are one half of the draft keys and are sent as the day, while the names are just shown.
 * Their order is the order of the cards, and a day added here gets both a card and its place in
 * the saved menu.
 */
const DAYS = {
  mon: 'Monday',
  tue: 'Tuesday',
  wed: 'Wednesday',
  thu: 'Thursday',
  fri: 'Friday',
};
/**
 * These words are sent as meal_type and also make the label and the hint of each field. They have
 * to match the meal types in the loaded menu, or its texts do not find their fields.
 */
const MEALS = ['breakfast', 'lunch', 'snack'];

/** What the kitchen cooks, to be changed and saved as a whole. */
export function MenuScreen() {
  const menu = useLoad(daycareStandaloneMenu, {});
  // The list is turned into a flat record with one key for each day and meal: lunch on Monday is
  // found under mon_lunch. Should the answer hold the same day and meal twice, the later one wins.
  const loaded = Object.fromEntries(
    (menu.data?.menu ?? []).map(one => [`${one.day}_${one.meal_type}`, one.description]),
  );
  const { entry, bind, form } = useDraft<Record<string, string>>(loaded, 'menu');
  // The same call that read the menu with an empty object is used here to save it, this time with
  // the entries in the body.
  const save = useSave(daycareStandaloneMenu, {
    form,
    untilRead: true,
    done: () => said('Menu saved'),
  });
  // The whole grid is built anew from the draft, 5 days by 3 meals, which makes 15 entries. A meal
  // without text is sent with an empty description and not left out, so clearing a field reaches
  // the saved menu as well.
  const entries = Object.keys(DAYS).flatMap(day =>
    MEALS.map(meal_type => ({
      day,
      meal_type,
      description: entry[`${day}_${meal_type}`] ?? '',
    })),
  );
  // The button gets its body just when the menu has been loaded. Before that the draft is blank,
  // and saving it would send 15 empty meals over the real ones.
  return (
    <Page
      title="Menu"
      footer={<Button label="Save menu" {...save.button(menu.data && { entries })} />}
    >
      <Loaded load={menu}>
        {() =>
          Object.entries(DAYS).map(([day, title]) => (
            <FormCard key={day}>
              <SectionLabel>{title}</SectionLabel>
              {MEALS.map(meal => {
                // The key has to be put together just as in the loaded record and in the entries,
                // or the field would edit a text that is never saved. The default keeps the field
                // controlled when a meal has no text yet.
                const { value = '', onChange } = bind(`${day}_${meal}`);
                return (
                  <Field
                    key={meal}
                    label={humanize(meal)}
                    hint={`${meal}...`}
                    value={value}
                    onChange={onChange}
                  />
                );
              })}
            </FormCard>
          ))
        }
      </Loaded>
    </Page>
  );
}

/** How the daycare stands at this moment. */
export function DashboardScreen() {
  const dashboard = useLoad(daycareStandaloneDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard} failed="Could not load dashboard">
        {now => {
          // These defaults step in for fields that are missing from the answer, so the comparisons
          // and the length below have something to work on.
          const { not_arrived_count = 0, total_outstanding = 0, ratio_alerts = [] } = now;
          const { collection_rate: rate } = now;
          // The collection rate is left out when it is undefined, but a rate of 0 is shown. The
          // tone turns at 80: a rate of 80 is good and 79 is a warning. Ratio alerts are put into
          // one tip with a line for each room, and the tip is dropped when there are none.
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'On site', value: now.on_site_count ?? 0, tone: 'good' },
                  {
                    label: 'Not arrived',
                    value: not_arrived_count,
                    tone: not_arrived_count > 0 ? 'warn' : 'good',
                  },
                  { label: 'Total children', value: now.total_children ?? 0 },
                ]}
              />
              <StatGrid
                stats={[
                  { label: 'Fees billed', value: money(now.total_fees) },
                  { label: 'Collected', value: money(now.total_collected), tone: 'good' },
                  {
                    label: 'Outstanding',
                    value: money(total_outstanding),
                    tone: owedTone(total_outstanding),
                  },
                ]}
              />
              {rate === undefined ? null : (
                <StatGrid
                  stats={[
                    {
                      label: 'Collection rate',
                      value: `${rate}%`,
                      tone: rate >= 80 ? 'good' : 'warn',
                    },
                  ]}
                />
              )}
              {ratio_alerts.length ? (
                <Tip
                  tone="bad"
                  title="Ratio alerts"
                  body={ratio_alerts
                    .map(({ room, ratio, message }) => `${room}: ${ratio} (${message})`)
                    .join('\n')}
                />
              ) : null}
              <Lines
                label="Top arrears"
                lines={(now.arrears_top ?? []).map(({ child_name, balance }) => ({
                  label: child_name,
                  value: money(balance),
                  tone: 'bad',
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Who works when this week. */
export function RotaScreen() {
  const rota = useLoad(daycareStandaloneRota);
  // The answer groups the shifts by the name of the staff member, and each name becomes a block
  // with its shifts in the order they came. The name is also the React key. An answer with no
  // names shows the note instead.
  return (
    <Page title="Rota" line={rota.data && `Week of ${rota.data.week_start ?? ''}`}>
      <Loaded load={rota}>
        {({ staff = {} }) =>
          Object.keys(staff).length ? (
            Object.entries(staff).map(([name, shifts]) => (
              <Lines
                key={name}
                label={name}
                lines={shifts.map(shift => ({
                  key: shift.id,
                  label: formatDay(shift.date),
                  value: `${shift.start_time} - ${shift.end_time}`,
                  note: shift.room,
                }))}
              />
            ))
          ) : (
            <Note>No shifts scheduled</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** The bus routes, and who gets on. */
export function RoutesScreen() {
  const routes = useLoad(daycareStandaloneRoutes);
  return (
    <RecordList
      title="Routes"
      line={answer => `${answer.routes?.length ?? 0} routes`}
      load={routes}
      rows={answer => answer.routes}
      row={({ id, name, driver, vehicle, stops = [] }) => ({
        key: id,
        title: name,
        lines: [join(driver, vehicle)],
        right: `${stops.length} stops`,
      })}
      open={route => <Boarding route={route} />}
    />
  );
}

/**
 * Shows the stops of one route and marks children as boarded on it. The stops come with the route
 * from the list, while the children are loaded here, so that request starts when a route is
 * opened.
 */
function Boarding({ route: { id, stops = [] } }: { route: Route }) {
  const children = useLoad(daycareChildren);
  const save = useSave(daycareStandaloneBoard, {
    // When the answer carries no notice about the parent, nothing is said after boarding.
    done: ({ parent_notification = '' }) => parent_notification && said(parent_notification),
  });
  // The picker's value stays undefined, because a tap is an action and not a choice to be kept: it
  // sends the boarding event for that child, and the next child can be tapped straight after. The
  // check on child_id keeps a cleared choice from sending anything.
  return (
    <>
      <Lines lines={stops.map(stop => ({ key: stop.id, label: stop.name, value: stop.time }))} />
      <Loaded load={children}>
        {({ children: list = [] }) => (
          <Picker
            label="Tap a child to board:"
            most={10}
            options={choicesOf(list, child => child.parent_name)}
            value={undefined}
            onChange={child_id =>
              child_id && save.send({ route_id: id, child_id, event: 'board' }, child_id)
            }
          />
        )}
      </Loaded>
    </>
  );
}

/** Writes to the parents of the children who are ticked. */
export function MessageScreen() {
  const children = useLoad(daycareChildren);
  const templates = useLoad(daycareStandaloneTemplates);
  const { entry, bind, form } = useDraft(
    { template: undefined as number | undefined, body: '', ticked: [] as number[] },
    { about: false, stays: ['template'] },
  );
  const save = useSave(daycareStandaloneMessage, {
    form,
    refused: 'Send failed',
    // The second argument is the body that was sent. If the answer has no sent_count, the number
    // of children in that body is told instead; a count of 0 is kept, since ?? passes over just
    // null and undefined.
    done: ({ sent_count }, { child_ids }) =>
      said(`Message sent to ${sent_count ?? child_ids.length} parents`),
  });
  const options = choicesOf(children.data?.children, child =>
    join(child.parent_name, child.parent_phone),
  );
  // The count on the button, the label of the ticks and the request all use this one list, so what
  // the user reads is what is sent.
  const ticked = tickedOf(options, entry.ticked);
  // The user's choice comes first, then the first loaded template, then 0, which stands for no
  // template in the check below.
  const template_id = entry.template ?? templates.data?.templates?.[0]?.id ?? 0;
  // There has to be at least one child, and either a template or some text; otherwise this is
  // falsy and the button gets no message. With two children ticked, no template and a text of
  // blanks, nothing can be sent, while template 3 without text can. Trimming is just for this
  // check, and the text goes out as it was typed.
  const message = ticked.length > 0 &&
    (template_id || entry.body.trim()) && {
      child_ids: ticked,
      template_id,
      custom_body: entry.body,
    };
  return (
    <Page
      title="Message parents"
      footer={<Button label={`Send to ${ticked.length} parents`} {...save.button(message)} />}
    >
      <Loaded load={templates}>
        {({ templates: list = [] }) => (
          <Choices
            label="Template"
            options={choicesOf(list)}
            value={template_id}
            onChange={bind('template').onChange}
          />
        )}
      </Loaded>
      <Field
        label="Custom message (optional)"
        kind="note"
        hint="Additional message..."
        {...bind('body')}
      />
      <Loaded load={children}>
        {() => (
          <Ticks
            all
            label={`${ticked.length} selected`}
            options={options}
            value={ticked}
            onChange={bind('ticked').onChange}
          />
        )}
      </Loaded>
    </Page>
  );
}
