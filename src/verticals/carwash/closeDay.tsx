import { useState } from 'react';
import {
  Button,
  formatAmount,
  formatDay,
  formatTime,
  join,
  Lines,
  Loaded,
  Note,
  notice,
  Page,
  useLoad,
  useSave,
} from '../../kit';
import { getDaySummary, handOver } from './calls';

/** Hands the day's money to the owner. */
export function CloseDayScreen() {
  const [handedOver, setHandedOver] = useState<number>();
  const day = useLoad(getDaySummary);
  const save = useSave(handOver, {
    done: (_, sent) => {
      setHandedOver(sent.collected);
      notice(
        'Handed over',
        'The day has been closed. Nothing is locked — corrections can still be made.',
      );
    },
  });
  return (
    <Page title="Close the day" line="Hand over to the owner. Nothing is deleted.">
      <Loaded load={day}>
        {({ total_cars = 0, collected = 0, owed, attendants = [], handed_over_at: last }) => (
          <>
            <Lines
              lines={[
                { label: 'Cars', value: total_cars },
                { label: 'Collected', value: formatAmount(collected) },
                { label: 'Still owed', value: formatAmount(owed) },
                { label: 'Attendants', value: attendants.length },
              ]}
            />
            <Button
              label={handedOver === collected ? 'Handed over' : 'Hand over'}
              {...save.button(handedOver !== collected && { collected })}
            />
            {last ? (
              <Note>{`Last handed over: ${join(formatDay(last), formatTime(last))}`}</Note>
            ) : null}
          </>
        )}
      </Loaded>
      <Note>
        A handover is a record, not a lock. The day stays editable through a correction, which
        appends rather than overwrites.
      </Note>
    </Page>
  );
}
