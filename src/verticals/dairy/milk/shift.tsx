/*
 * Shows the milk of one shift in two views that share the call `dairyToday`. The first asks the
 * server for the chosen shift and adds bands and rejections, while the second asks without a shift
 * and filters the answer here. Both start from the shift that `useShift` gives and let the chips
 * change it.
 */
import {
  money,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  sum,
  Tip,
  titled,
  useChoice,
  useLoad,
} from '../../../kit';
import { BANDS, bandKeys, bandName, bandPill, litres, SHIFTS, timeOf, useShift } from '../looks';
import { dairyToday } from './calls';

/** What came in this shift, and what was turned away. */
export function ShiftScreen({ go }: ScreenProps) {
  const [shift, chips] = useChoice(useShift(), SHIFTS, 'Shift');
  // The shift is part of the request, so the breakdown and the rejections in the answer belong to
  // it as well as the collections.
  const day = useLoad(dairyToday, { shift });
  // Taken out here because both the warning above the list and the rows below it need it. Before
  // the answer is there it is undefined, and both are left out.
  const { rejections } = day.data ?? {};
  return (
    <RecordList
      title="This shift"
      line={({ farmer_count = 0, total_litres }) =>
        `${SHIFTS[shift]} · ${farmer_count} farmers · ${litres(total_litres)}`
      }
      above={chips}
      load={day}
      head={({ quality_breakdown: bands = {} }) => (
        <>
          {rejections?.count ? (
            <Tip
              tone="bad"
              title={`${rejections.count} rejections (${litres(rejections.litres)})`}
            />
          ) : null}
          {Object.keys(bands).length ? (
            <StatGrid
              label="Quality breakdown"
              stats={bandKeys.flatMap(band => {
                // The order comes from `bandKeys`, not from the answer. A band without milk gives
                // an empty list, which `flatMap` drops: with only bands a and c in the answer, two
                // figures are shown.
                const part = bands[band];
                return part
                  ? {
                      label: bandName(band),
                      value: litres(part.litres),
                      sub: `${part.count} farmers`,
                      tone: BANDS[band],
                    }
                  : [];
              })}
            />
          ) : null}
        </>
      )}
      rows={answer => answer.collections}
      search={{ hint: 'Search a farmer', texts: ({ farmer }) => [farmer] }}
      section={() => `Collections (${day.data?.collections?.length})`}
      empty="No collections this shift yet"
      row={one => ({
        key: one.id,
        title: one.farmer,
        lines: [
          `${litres(one.litres)} · KSh ${one.price_per_litre}/L · ${timeOf(one.recorded_at)}`,
        ],
        right: money(one.amount),
        pill: bandPill(one.quality_band),
        // The id is what the correction screen gets to find this collection by.
        onPress: () => go('dairy-correct', { id: one.id }),
      })}
      below={
        rejections?.items?.length ? (
          <Rows
            label={`Rejections (${rejections.count})`}
            rows={rejections.items.map(one => ({
              title: one.farmer,
              lines: [
                `${litres(one.litres_rejected)} rejected · ${titled(one.reason)} · ${timeOf(one.recorded_at)}`,
              ],
            }))}
          />
        ) : null
      }
    />
  );
}

/** The clerk's day at the scale. */
export function MyShiftScreen() {
  const [shift, chips] = useChoice(useShift(), SHIFTS, 'Shift');
  // No shift is sent, so the chips only change what is filtered from the same answer.
  const day = useLoad(dairyToday, {});
  // Figures and rows both use this list, so they cannot disagree. While nothing is loaded it is
  // empty and the sums have nothing to add. The amounts here are `net_amount`, whereas the view of
  // the whole shift shows `amount`.
  const taken = (day.data?.collections ?? []).filter(one => one.shift === shift);
  return (
    <RecordList
      title="My Shift"
      line="Your collections for today"
      above={chips}
      load={day}
      head={() => (
        <StatGrid
          stats={[
            { label: 'Collections', value: taken.length },
            { label: 'Litres', value: litres(sum(taken, one => one.litres)) },
            { label: 'Amount', value: money(sum(taken, one => one.net_amount)) },
          ]}
        />
      )}
      rows={() => taken}
      empty={`No collections recorded for ${shift} shift`}
      row={one => ({
        key: one.id,
        title: one.farmer,
        lines: [`${litres(one.litres)} · ${bandName(one.quality_band)}`, timeOf(one.recorded_at)],
        right: money(one.net_amount),
      })}
    />
  );
}
