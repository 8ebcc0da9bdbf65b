/*
 * Shows milk test results for a chosen number of days, and the litres lost on the way with what
 * they were worth. In TrendScreen the chosen days and farmer go into one load, whose answer feeds
 * the averages, the band shares and the list of tests; its tests also fill the farmer choice.
 * SpoilageScreen has nothing to choose: it lays out one answer, from the overall rate down to
 * single days, and gives a missing rate or list a default. Both screens only read.
 */
import { useState } from 'react';
import {
  Bars,
  Choices,
  choicesOf,
  Lines,
  Loaded,
  Page,
  RecordList,
  Rows,
  StatGrid,
  titled,
  useChoice,
  useLoad,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { BANDS, bandKeys, bandName, daysOf } from '../looks';
import { dairyFarmers } from '../milk/calls';
import { farmerIn } from '../milk/farmerPicker';
import { dairyQualityTrend, dairySpoilage } from './calls';

/** How good the milk was, of everybody or of one farmer. */
export function TrendScreen() {
  // The keys are texts, so days is '30' at first and has to become a number before it is sent.
  const [days, chips] = useChoice('30', { 7: '7d', 14: '14d', 30: '30d', 90: '90d' });
  // 0 stands for all farmers and is the value of the "All" option below.
  const [farmer, setFarmer] = useState(0);
  // Turns the 0 of "All" into undefined, so that no farmer with id 0 is asked for and the title
  // line can add "(all farmers)".
  const farmer_id = farmer || undefined;
  const trend = useLoad(dairyQualityTrend, { days: Number(days), farmer_id });
  // Needed only for the farmer choice: an entry from the register is preferred there, and the id
  // and name from the tests serve where farmerIn finds none.
  const register = useLoad(dairyFarmers);
  // Kept apart from trend.data, because choosing one farmer replaces that answer and would take
  // the other names with it. It is set during render, so the check on its length matters: without
  // it each render would set it again, without end. The Map keeps one entry for each id, however
  // many tests that farmer has.
  const [farmers, setFarmers] = useState<{ id: number; name: string }[]>([]);
  // The first tests that come are those of everybody, and say who can be chosen.
  if (!farmers.length && trend.data?.tests?.length)
    setFarmers([
      ...new Map(
        trend.data.tests.map(({ farmer_id: id, farmer: name }) => [id, { id, name }]),
      ).values(),
    ]);
  // The head takes its averages and count from the answer itself, so they don't depend on the
  // list, which stops after the first 20 tests in the order they came.
  return (
    <RecordList
      title="Quality Trend"
      line={() => `Last ${days} days${farmer_id ? '' : ' (all farmers)'}`}
      above={
        <>
          {chips}
          {farmers.length ? (
            <Choices
              label="Farmer"
              value={farmer}
              onChange={setFarmer}
              options={[
                { value: 0, label: 'All' },
                ...choicesOf(farmers.map(one => farmerIn(register, one.id) ?? one)),
              ]}
            />
          ) : null}
        </>
      }
      load={trend}
      head={({ avg_butterfat = 0, avg_snf = 0, count = 0, band_distribution: bands = {} }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Avg Butterfat', value: `${avg_butterfat}%` },
              { label: 'Avg SNF', value: `${avg_snf}%` },
              { label: 'Tests', value: count },
            ]}
          />
          <Bars
            label="Band Distribution"
            bars={bandKeys.map(band => {
              const tests = bands[band] ?? 0;
              // The whole is the sum of the three bands and not the count from the answer, so the
              // shares fit the bars they stand beside.
              const all = (bands.a ?? 0) + (bands.b ?? 0) + (bands.c ?? 0);
              // With 12, 5 and 3 tests the shares are 60, 25 and 15. Each is rounded by itself, so
              // 1, 1 and 1 give 33 three times, 99 together. Without tests the share is 0 instead
              // of a division by zero.
              const share = all ? Math.round((tests / all) * 100) : 0;
              return {
                label: bandName(band),
                value: `${tests} (${share}%)`,
                share,
                tone: BANDS[band],
              };
            })}
          />
        </>
      )}
      rows={({ tests = [] }) => tests.slice(0, 20)}
      section={() => 'Recent Tests'}
      empty="No quality tests in this period"
      row={test => ({
        key: test.id,
        title: test.farmer,
        lines: [
          [
            `BF: ${test.butterfat}%`,
            `SNF: ${test.snf}%`,
            test.density && `Density: ${test.density}`,
            test.temperature && `Temp: ${test.temperature}C`,
          ]
            .filter(Boolean)
            .join(' | '),
          test.date,
        ],
        right: bandName(test.band),
        rightTone: BANDS[test.band],
      })}
    />
  );
}

/** Milk that was lost between the farmers and the buyers. */
export function SpoilageScreen() {
  const spoilage = useLoad(dairySpoilage);
  // The limits are exclusive: a rate of 5 is still 'warn' and 2 is still 'good', while 5.1 is
  // 'bad'. A single day has just two tones, 'bad' above 5 and otherwise 'warn'. The reasons and
  // the days are left out when their lists are empty.
  return (
    <Page
      title="Spoilage & Loss"
      line={daysOf(spoilage.data?.period_from, spoilage.data?.period_to)}
    >
      <Loaded load={spoilage}>
        {({ spoilage_pct: rate = 0, rejection_breakdown = [], daily = [], ...sums }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Spoilage Rate',
                  value: `${rate}%`,
                  sub: `${wholeAmount(sums.total_spoilage)} L lost · ${wholeMoney(sums.spoilage_cost)} value`,
                  tone: rate > 5 ? 'bad' : rate > 2 ? 'warn' : 'good',
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Collected', value: `${wholeAmount(sums.total_collected)} L` },
                { label: 'Delivered', value: `${wholeAmount(sums.total_delivered)} L` },
                {
                  label: 'Rejected',
                  value: `${wholeAmount(sums.total_rejected)} L`,
                  tone: 'bad',
                },
                {
                  label: 'Spoilage',
                  value: `${wholeAmount(sums.total_spoilage)} L`,
                  tone: 'warn',
                },
              ]}
            />
            {rejection_breakdown.length ? (
              <Lines
                label="Rejection Reasons"
                lines={rejection_breakdown.map(({ reason, count = 0, litres }) => ({
                  label: titled(reason),
                  value: `${count} times · ${wholeAmount(litres)} L`,
                }))}
              />
            ) : null}
            {daily.length ? (
              <Rows
                label="Daily Breakdown"
                rows={daily.map(({ date, collected, delivered, pct = 0 }) => ({
                  title: date,
                  lines: [`${wholeAmount(collected)}L in · ${wholeAmount(delivered)}L out`],
                  right: `${pct}%`,
                  rightTone: pct > 5 ? 'bad' : 'warn',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
