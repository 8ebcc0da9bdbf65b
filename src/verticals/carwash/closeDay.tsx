/*
 * Loads the day's summary and lists its cars, collected and owed money and number of attendants
 * above a button that hands the day over. A missing car count reads as 0 and a missing list of
 * attendants as empty, while the two amounts go to the formatter as they come.
 */
import { useState } from 'react';
import { Button, formatAmount, Lines, Loaded, Note, notice, Page, useLoad } from '../../kit';
import { carwashDay } from './calls';

/** What goes to the owner at the end of the day. */
export function CloseDayScreen() {
  // Held by this component alone, so a fresh mount starts with the button enabled again.
  const [handedOver, setHandedOver] = useState(false);
  const day = useLoad(carwashDay);
  const handOver = () => {
    setHandedOver(true);
    notice('Handed over', 'Nothing is locked — corrections can still be made.');
  };
  return (
    <Page title="Close the day" line="Hand over to the owner. Nothing is deleted.">
      <Loaded load={day}>
        {({ total_cars = 0, collected, owed, attendants = [] }) => (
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
              label={handedOver ? 'Handed over' : 'Hand over'}
              disabled={handedOver}
              onPress={handOver}
            />
          </>
        )}
      </Loaded>
      <Note>
        The day stays editable through a correction, which appends rather than overwrites.
      </Note>
    </Page>
  );
}
