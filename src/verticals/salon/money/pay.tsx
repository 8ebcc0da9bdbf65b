/*
 * Shows and sets what stylists are paid. One screen edits the commission percentage of the
 * services, and the other two only read: the crew's pay for a week or month, and the signed-in
 * stylist's own week. The editor is mounted only after its services have arrived, because its
 * draft is seeded from them. Totals on the reading screens come from the answers and are not added
 * up here.
 */
import {
  Button,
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
  readQuantity,
  StatGrid,
  said,
  tw,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  wholeAmount,
} from '../../../kit';
import type { Service } from '../desk/calls';
import { initialOf } from '../looks';
import { salonCommission, salonCommissionSave, salonCrewPay, salonMyEarnings } from './calls';

/** The stylist's part of each service. */
export function CommissionScreen() {
  const services = useLoad(salonCommission);
  return (
    <Page title="Commission Rules" line="Set the % each stylist earns per service.">
      <Loaded load={services}>
        {list => (list.length ? <Rates services={list} /> : <Note>No services found</Note>)}
      </Loaded>
    </Page>
  );
}

function Rates({ services }: { services: Service[] }) {
  // The draft holds text by service id, not numbers, so that unfinished typing can stand in a
  // field. A service without a percentage starts as an empty string instead of the word
  // "undefined".
  const { entry, edit, form } = useDraft<Record<number, string>>(
    Object.fromEntries(services.map(one => [one.id, String(one.commission_percent ?? '')])),
  );
  const save = useSave(salonCommissionSave, {
    form,
    untilRead: true,
    refused: 'Save failed',
    done: () => {
      said('Commission rates saved.');
    },
  });
  // Returning an empty array makes flatMap drop a rate that does not read as valid, so this list
  // can be shorter than the services. The button compares the two lengths: with three services and
  // one unreadable rate, 2 is not 3, and it gets false in place of the rates. Saving is therefore
  // all or nothing.
  const rates = services.flatMap(({ id }) => {
    const commission_percent = readQuantity(entry[id] ?? '', 0);
    return isValid(commission_percent) ? { id, commission_percent } : [];
  });
  return (
    <>
      {services.map(({ id, name, price }) => (
        <Field
          key={id}
          label={name}
          kind="quantity"
          hint="0"
          after="%"
          note={price ? money(price) : undefined}
          value={entry[id] ?? ''}
          onChange={rate => edit({ [id]: rate })}
        />
      ))}
      <Button label="Save Rates" {...save.button(rates.length === services.length && { rates })} />
    </>
  );
}

/** What each stylist is owed for the week or the month. */
export function CrewPayScreen() {
  const [period, chips] = useChoice('week', { week: 'Week', month: 'Month' });
  // The period is an argument of the load, so the chips decide which pay is asked for. The total
  // line below depends on the crew having rows, which keeps it from standing under the empty
  // message.
  const pay = useLoad(salonCrewPay, { period });
  return (
    <RecordList
      title="Crew pay"
      above={chips}
      load={pay}
      rows={answer => answer.crew}
      empty="No sessions this period"
      row={({ id, name, sessions, commission, tips, net_payable }) => ({
        key: id,
        lead: initialOf(name),
        title: name,
        lines: [
          join(
            `${sessions} sessions`,
            `Commission ${wholeAmount(commission)}`,
            `Tips ${wholeAmount(tips)}`,
          ),
        ],
        right: wholeAmount(net_payable),
      })}
      below={
        pay.data?.crew?.length ? (
          <Lines
            lines={[
              { label: 'Total payable', value: wholeAmount(pay.data.total_payable), strong: true },
            ]}
          />
        ) : null
      }
    />
  );
}

/** The week of the stylist who is signed in, and of nobody else. */
export function MyEarningsScreen() {
  // An answer without days still shows the weekly total and the net pay. In a day's row the
  // right-hand figure is commission alone: 500 commission with 100 tips shows 500, and the tips
  // stand beneath it as an extra, not as 600 together. Without tips that second line is left out.
  const earnings = useLoad(salonMyEarnings);
  return (
    <Page title="My Earnings">
      <Loaded load={earnings}>
        {({ weekly_total, days = [], net_pay }) => (
          <>
            <StatGrid
              stats={[{ label: 'this week', value: wholeAmount(weekly_total), tone: 'good' }]}
            />
            {days.length ? (
              <Rows
                rows={days.map(({ date, day, sessions, commission, tips = 0 }) => ({
                  key: date,
                  title: day,
                  lines: [plural(sessions, 'session')],
                  right: wholeAmount(commission),
                  under: tips > 0 ? `+${wholeAmount(tips)} tips` : undefined,
                  underTone: tw.yellow800,
                }))}
              />
            ) : null}
            <Lines lines={[{ label: 'Net pay', value: wholeAmount(net_pay), strong: true }]} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
