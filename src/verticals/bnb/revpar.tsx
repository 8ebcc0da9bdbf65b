import { useState } from 'react';
import { Choices, RecordList, StatGrid, tw, useLoad, wholeMoney } from '../../kit';
import { bnbRevpar, type Period } from './calls';

/** What an available room-night earns, overall and by room. */
export function BnbRevparScreen() {
  const [period, setPeriod] = useState<Period>('month');
  const revpar = useLoad(bnbRevpar, { period });
  return (
    <RecordList
      title="RevPAR"
      line="Net revenue per available room-night"
      above={
        <Choices
          quiet
          label="Period"
          value={period}
          onChange={setPeriod}
          options={[
            { value: 'week', label: 'Week' },
            { value: 'month', label: 'Month' },
          ]}
        />
      }
      load={revpar}
      head={answer => (
        <StatGrid
          stats={[
            { label: 'Gross RevPAR', value: wholeMoney(answer.revpar_gross) },
            { label: 'Net RevPAR', value: wholeMoney(answer.revpar_net), tone: tw.green600 },
          ]}
        />
      )}
      rows={answer => answer.by_room}
      row={room => ({
        key: room.room,
        title: room.room,
        lines: [`${room.nights_sold}/${room.nights_available} nights`],
        right: `${wholeMoney(room.revpar)}/night`,
        rightTone: tw.green600,
      })}
    />
  );
}
