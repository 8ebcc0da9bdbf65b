/*
 * Opens the day's page, choosing by permission between the whole salon's figures and the stylist's
 * own day. The choice is made before either screen is drawn, so salonDay is requested only for
 * those who may see the day. The dashboard takes all its figures from that one answer and adds up
 * nothing itself.
 */
import {
  Button,
  join,
  Loaded,
  may,
  Page,
  plural,
  Rows,
  type ScreenProps,
  StatGrid,
  Tip,
  useLoad,
  wholeAmount,
} from '../../../kit';
import { initialOf } from '../looks';
import { salonDay } from './calls';
import { MyDiaryScreen } from './myDay';

/** The day so far: all of it for who runs it, her own part of it for a stylist. */
export const TodayScreen = (props: ScreenProps) =>
  may('day', props.me) ? <DashboardScreen {...props} /> : <MyDiaryScreen {...props} />;

/**
 * Parts with nothing to tell are left out: the tiles by method where the answer has no breakdown,
 * tips and unpaid sessions where they are not above 0. A method missing from a breakdown that is
 * there still keeps its tile. With no stylists the label goes too, leaving just the "No sessions
 * today" line.
 */
function DashboardScreen({ go }: ScreenProps) {
  // Read twice: the title's line needs `day.data` itself and stays blank until it is there, while
  // the body waits inside Loaded.
  const day = useLoad(salonDay);
  return (
    <Page
      title="Today"
      line={day.data && `${day.data.total_sessions ?? 0} sessions`}
      action={<Button small label="+ Record" onPress={() => go('salon-record')} />}
    >
      <Loaded load={day}>
        {({ by_method: by, tips_total = 0, unpaid_count = 0, stylists = [], ...sums }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'collected today',
                  value: wholeAmount(sums.total_collected),
                  tone: 'primary',
                },
              ]}
            />
            {by ? (
              <StatGrid
                stats={[
                  { label: 'Cash', value: wholeAmount(by.cash) },
                  { label: 'M-Pesa', value: wholeAmount(by.mpesa) },
                  { label: 'Card', value: wholeAmount(by.card) },
                  { label: 'Credit', value: wholeAmount(by.credit) },
                ]}
              />
            ) : null}
            {tips_total > 0 ? (
              <Rows rows={[{ title: 'Tips', right: wholeAmount(tips_total) }]} />
            ) : null}
            {unpaid_count > 0 ? <Tip tone="bad" title={`Still owed (${unpaid_count})`} /> : null}
            <Rows
              label={stylists.length ? 'Per stylist' : undefined}
              empty="No sessions today"
              rows={stylists.map(({ id, name, sessions, tips = 0, collected }) => ({
                key: id,
                lead: initialOf(name),
                title: name,
                lines: [join(plural(sessions, 'session'), tips > 0 && `Tips ${wholeAmount(tips)}`)],
                right: wholeAmount(collected),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
