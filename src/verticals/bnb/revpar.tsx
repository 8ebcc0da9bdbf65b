import { RecordList, StatGrid, useLoad, usePeriod, wholeMoney } from '../../kit';
import { bnbRevpar } from './calls';

/** What an available room-night earns, overall and by room. */
export function RevparScreen() {
  const [period, chips] = usePeriod('week', 'month');
  const revpar = useLoad(bnbRevpar, { period });
  return (
    <RecordList
      title="RevPAR"
      line="Net revenue per available room-night"
      above={chips}
      load={revpar}
      head={answer => (
        <StatGrid
          stats={[
            { label: 'Gross RevPAR', value: wholeMoney(answer.revpar_gross) },
            { label: 'Net RevPAR', value: wholeMoney(answer.revpar_net), tone: 'good' },
          ]}
        />
      )}
      rows={answer => answer.by_room}
      row={room => ({
        key: room.room,
        title: room.room,
        lines: [`${room.nights_sold}/${room.nights_available} nights`],
        right: `${wholeMoney(room.revpar)}/night`,
        rightTone: 'good',
      })}
    />
  );
}
