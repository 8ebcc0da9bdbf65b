/*
 * Shows the day's money or the week's, with a switch between them for those who have the business
 * right. Both summaries are loaded at the top and handed to Day or Week, which fill in missing
 * numbers and lists before they draw. Pressing an attendant in the day's view leads on to that
 * person.
 */
import {
  Bars,
  brand,
  colors,
  formatAmount,
  join,
  Loaded,
  may,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  shell,
  useChoice,
  useLoad,
} from '../../kit';
import { carwashDay, carwashWeek, type DaySummary, type WeekSummary } from './calls';

/** What came in today, by whom, and how the week goes. */
export function MoneyScreen({ go, me }: ScreenProps) {
  const [view, views] = useChoice('day', { day: 'Today', week: 'This week' });
  // Both hooks are called on every render whichever view is open, because a hook may not depend on
  // a condition.
  const day = useLoad(carwashDay);
  const week = useLoad(carwashWeek);
  return (
    <Page title="Money">
      {may('business', me) ? views : null}
      {view === 'day' ? (
        <Loaded load={day}>{answer => <Day day={answer} go={go} />}</Loaded>
      ) : (
        <Loaded load={week}>{answer => <Week week={answer} />}</Loaded>
      )}
    </Page>
  );
}

function Day({ day, go }: { day: Partial<DaySummary>; go: ScreenProps['go'] }) {
  const { collected = 0, cash, mobile, total_cars, owed = 0, attendants = [] } = day;
  /** One way of paying has what the other one leaves. A share that nobody knows is not made up. */
  const share = (label: string, own?: number | null, other?: number | null) => {
    // An own amount of 0 counts as known, since only null and undefined fall through. With 5000
    // collected, cash unknown and mobile 3200, cash comes out as 1800; with both unknown the
    // result is undefined and share returns false instead of a text.
    const amount = own ?? (typeof other === 'number' ? collected - other : undefined);
    return amount !== undefined && `${label} ${formatAmount(amount)}`;
  };
  return (
    <>
      <StatGrid
        stats={[
          {
            label: 'Collected',
            value: formatAmount(collected),
            sub: join(share('Cash', cash, mobile), share('Mobile', mobile, cash)),
          },
        ]}
      />
      <StatGrid
        stats={[
          { label: 'Cars', value: total_cars ?? '' },
          { label: 'Still owed', value: formatAmount(owed), tone: brand.tan },
        ]}
      />
      <Rows
        label="Per attendant"
        empty="No washes recorded yet today"
        rows={attendants.map(({ id, name, cars, collected: taken }) => ({
          key: id,
          title: name,
          lines: [`${cars ?? 0} cars`],
          right: formatAmount(taken),
          onPress: () => go('attendant', { staffId: id, staffName: name }),
        }))}
      />
    </>
  );
}

function Week({ week }: { week: Partial<WeekSummary> }) {
  const { days = [], total = 0, previous_total: before } = week;
  // The floor of 1 gives an empty or all-zero week a peak that no bar of 0 matches, so none is
  // highlighted. Days that tie for the highest total are highlighted together.
  const peak = Math.max(1, ...days.map(day => day.total ?? 0));
  // A total of 1200 after 1000 gives 20 and shows as +20%; 900 gives -10, whose minus sign comes
  // with the number. With no previous total, or one of 0, nothing is divided and the tile is left
  // out below.
  const change = before ? Math.round(((total - before) / before) * 100) : 0;
  const grown = total >= (before ?? 0);
  return (
    <>
      <Bars
        label="This week"
        bars={days.map(day => ({
          label: day.day,
          value: formatAmount(day.total),
          amount: day.total,
          tone: day.total === peak ? colors.primary : shell.accentSoft,
        }))}
      />
      <StatGrid
        stats={[
          Boolean(before) && {
            label: 'Against last week',
            value: `${grown ? '+' : ''}${change}%`,
            tone: grown ? colors.deep : brand.tan,
          },
          { label: 'Week total', value: formatAmount(total) },
        ]}
      />
    </>
  );
}
