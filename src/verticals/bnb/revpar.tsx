import { StatGrid, wholeMoney } from '../../kit';
import { bnbRevpar } from './calls';
import { Report } from './report';

/** What an available room-night earns, overall and by room. */
export const BnbRevparScreen = () => (
  <Report
    title="RevPAR"
    line="Net revenue per available room-night"
    call={bnbRevpar}
    head={({ revpar_gross, revpar_net }) => (
      <StatGrid
        stats={[
          { label: 'Gross RevPAR', value: wholeMoney(revpar_gross) },
          { label: 'Net RevPAR', value: wholeMoney(revpar_net), tone: 'good' },
        ]}
      />
    )}
    rows={({ by_room }) => by_room}
    row={room => ({
      key: room.room,
      title: room.room,
      lines: [`${room.nights_sold}/${room.nights_available} nights`],
      right: `${wholeMoney(room.revpar)}/night`,
      rightTone: 'good',
    })}
  />
);
