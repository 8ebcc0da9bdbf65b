/*
 * Lists what each client owes, with the date of the oldest debt, from a single request. Totals and
 * aging stand above the list only for a person who may see 'day'; others get the client rows
 * alone, which can be searched by name.
 */
import { may, money, RecordList, type ScreenProps, StatGrid, tw, useLoad } from '../../../kit';
import { labourArrears } from './calls';

/** What the clients still owe, and for how long. */
export function ArrearsScreen({ me }: ScreenProps) {
  // The request names `total_owed` and `aging` under the same 'day' right that the head checks, so
  // that check has to stay in step with it.
  const arrears = useLoad(labourArrears);
  return (
    <RecordList
      title="Arrears & Aging"
      load={arrears}
      head={({ total_owed, aging }) =>
        may('day', me) ? (
          <>
            <StatGrid stats={[{ label: 'Total Owed', value: money(total_owed), tone: 'bad' }]} />
            <StatGrid
              stats={[
                { label: 'Current', value: money(aging?.current), tone: tw.blue600 },
                { label: '30 days', value: money(aging?.d30), tone: 'warn' },
                { label: '60 days', value: money(aging?.d60), tone: tw.orange600 },
                { label: '90+ days', value: money(aging?.d90), tone: 'bad' },
              ]}
            />
          </>
        ) : null
      }
      rows={({ clients }) => clients}
      section={() => 'By Client'}
      search={{ hint: 'Search a client', texts: client => [client.name] }}
      row={client => ({
        key: client.name,
        title: client.name,
        lines: [client.oldest_date && `Since ${client.oldest_date}`],
        right: money(client.owed),
        rightTone: 'bad',
      })}
    />
  );
}
