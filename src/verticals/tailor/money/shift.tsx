/*
 * Compares the money counted in the drawer with the revenue the server reports for the day. The
 * typed text is the one piece of state; the counted number and the difference follow from it on
 * each render. As long as the text is not a valid amount, no verdict is shown and the button stays
 * disabled.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  Field,
  isValid,
  Lines,
  Loaded,
  Page,
  readAmount,
  said,
  Tip,
  toNumber,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { tailorDay } from './calls';

/** Counts the drawer at the end of the day. The count is compared here, and kept nowhere. */
export function CloseDayScreen() {
  const day = useLoad(tailorDay);
  // Held as text, so that a half-typed amount stays in the field just as it was entered.
  const [typed, setTyped] = useState('');
  // May be an invalid amount, so isValid has to be asked before it is used in a sum.
  const counted = readAmount(typed);
  return (
    <Page title="Close the day">
      <Loaded load={day}>
        {({ revenue: expected = 0, ...today }) => {
          // Above zero there is too much in the drawer, below zero too little: 950 counted against
          // 1,000 expected gives -50, shown as short by 50. Undefined means nothing valid was
          // counted, which must stay distinct from 0, a match. The difference goes through cents
          // before it is compared with exactly 0.
          const over = isValid(counted) ? cents(counted - expected) : undefined;
          return (
            <>
              <Lines
                label="Today's summary"
                lines={[
                  { label: 'New orders', value: toNumber(today.new_today) },
                  { label: 'In progress', value: toNumber(today.in_progress) },
                  { label: 'Ready for collection', value: toNumber(today.ready) },
                  { label: 'Collected today', value: toNumber(today.collected_today) },
                  { label: 'Revenue (expected in drawer)', value: wholeMoney(expected) },
                ]}
              />
              <Field
                big
                label="What you counted"
                kind="amount"
                hint={String(expected)}
                value={typed}
                onChange={setTyped}
              />
              {over === undefined ? null : over === 0 ? (
                <Tip
                  title="It matches"
                  body="The drawer agrees with the app. Hand over and close the day."
                />
              ) : (
                <Tip
                  tone={over < 0 ? 'bad' : 'warn'}
                  title={`${over < 0 ? 'Short' : 'Over'} by ${wholeMoney(Math.abs(over))}`}
                  body="It is a difference to explain now, not an error to find next week."
                />
              )}
              <Button
                label={isValid(counted) ? 'Close the day' : 'Count the drawer first'}
                disabled={!isValid(counted)}
                onPress={() => said('Day closed', `You counted ${wholeMoney(counted)}.`)}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
