/*
 * Follows the money of the day: what came in and how, which washes are still unpaid, and whether
 * the drawer holds what it should. The takings and the shift screen load the same call, one to
 * show the split between cash and M-Pesa, the other to set the cash figure against a count. Unpaid
 * washes can be settled one by one from their rows. Closing a shift goes from typing a count,
 * through the save, to a frozen result that replaces the entry field.
 */
import { useState } from 'react';
import {
  Bars,
  Button,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  readWhole,
  StatGrid,
  said,
  sum,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { carwashSettle } from '../calls';
import { carwashStandaloneDay, carwashStandaloneOwed, carwashStandaloneShiftClose } from './calls';
import { gap } from './looks';

/** What came in today, and how. */
export function MoneyScreen() {
  // The board falls back to collected plus owed, so 3000 and 500 make 3500. Defaults are evaluated
  // from left to right, which is why collected and owed have to be taken out before board.
  const day = useLoad(carwashStandaloneDay);
  return (
    <Page title="Daily takings">
      <Loaded load={day}>
        {({ collected = 0, owed = 0, board = collected + owed, cash = 0, mpesa = 0, ...cars }) => {
          // Gives a whole percentage of cash and M-Pesa together: 3000 in cash and 1000 by M-Pesa
          // make 75 and 25. With no takings the divisor becomes 1, so both shares are 0 and not
          // NaN. Each share is rounded alone, so the two need not add up to exactly 100.
          const share = (amount: number) => Math.round((amount / (cash + mpesa || 1)) * 100);
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: 'Collected today',
                    value: money(collected),
                    sub: `${cars.paid_cars ?? 0} of ${cars.total_cars ?? 0} cars paid`,
                    tone: 'good',
                  },
                  {
                    label: 'Still owed',
                    value: money(owed),
                    sub: 'Cars not paid for',
                    tone: 'warn',
                  },
                  {
                    label: 'On the board',
                    value: money(board),
                    sub: 'What today should have been',
                  },
                ]}
              />
              <Bars
                label="How it came in"
                bars={[
                  {
                    label: 'Cash',
                    value: money(cash),
                    share: share(cash),
                    note: 'In the drawer, to be counted at handover',
                  },
                  {
                    label: 'M-Pesa',
                    value: money(mpesa),
                    share: share(mpesa),
                    note: 'Straight to the paybill',
                  },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** The washes that nobody has paid yet. */
export function OwedScreen() {
  // The head adds up the full list of washes, whatever is typed into the search. When the list is
  // empty, the tip in the head tells the reader so, as no empty text is passed.
  const owed = useLoad(carwashStandaloneOwed);
  // Each row settles with the method "cash", which is why the message can say "in cash" without
  // looking at the answer.
  const settle = useSave(carwashSettle, {
    // Its row is gone, and the next one stands in its place.
    done: (_, { id }) => {
      // What was sent holds just the id and the method, so the plate and the amount for the
      // message are looked up by id in the loaded list.
      const wash = owed.data?.washes?.find(one => one.id === id);
      said(`${wash?.plate} paid`, `${money(wash?.amount)} in cash`);
    },
  });
  return (
    <RecordList
      title="Credit & arrears"
      load={owed}
      rows={({ washes }) => washes}
      head={({ washes = [] }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'Owed to you',
                value: money(sum(washes, wash => wash.amount)),
                sub: `${plural(washes.length, 'car')} washed but not paid for`,
                tone: 'warn',
              },
            ]}
          />
          {washes.length ? null : (
            <Tip
              title="Nothing outstanding"
              body="Every car washed today has been paid for. The list is empty because the work is done, not because it was cleared."
            />
          )}
        </>
      )}
      search={{ hint: 'Search a number plate', texts: wash => [wash.plate] }}
      section={() => 'Not paid for'}
      row={({ id, plate, amount, ...wash }) => ({
        key: id,
        title: plate,
        lines: [join(wash.service, wash.attendant, wash.time)],
        right: money(amount),
        rightTone: 'warn',
        actions: [
          {
            label: 'Mark paid',
            busyLabel: 'Settling...',
            ...settle.button({ id, method: 'cash' }, id),
          },
        ],
      })}
    />
  );
}

/** Counts the drawer while the person who took the money stands there. */
export function ShiftScreen() {
  // The same answer as on the takings page. It is read here and not just inside Loaded, because
  // the save and the difference below need the cash figure too.
  const day = useLoad(carwashStandaloneDay);
  // The draft holds the count as typed text: bind ties it to the field, and form hands the draft
  // to the save.
  const { entry, bind, form } = useDraft({ counted: '' });
  // Before the answer is there, data is undefined; the empty object lets the screen go on with
  // taken at 0.
  const { cash: taken = 0, mpesa } = day.data ?? {};
  /** What was counted, and what the app said then. */
  const [closed, setClosed] = useState<{ counted: number; cash: number }>();
  const close = useSave(carwashStandaloneShiftClose, {
    form,
    refused: 'Could not close the shift',
    // Takes the count from what was sent, not from the field, so the result shows the number that
    // was really saved.
    done: (_, { counted }) => {
      // Stores both sides of the comparison together. From here on the screen reads this pair, so
      // a later change in the loaded cash figure cannot alter a difference that has been recorded.
      setClosed({ counted, cash: taken });
    },
  });
  // The typed text as a whole number, or a value that isValid turns down while it is unfinished or
  // wrong.
  const typed = readWhole(entry.counted);
  // Once closed, the stored pair wins; until then the pair is made from the field and the current
  // cash figure. An unusable entry becomes undefined, which hides the count, the difference and
  // the button, so nothing can be sent. A count of 0 is valid here, because the checks below
  // compare with undefined: an empty drawer can be closed.
  const { counted, cash } = closed ?? { counted: isValid(typed) ? typed : undefined, cash: taken };
  // Counted minus expected, so short is negative: 4800 counted against 5000 gives -200. Without a
  // count this is a mere placeholder, and the lines that use it are not drawn then.
  const difference = (counted ?? 0) - cash;
  return (
    <Page title="Shift & drawer">
      <Loaded load={day}>
        {() => (
          <>
            <Lines
              label="The count"
              lines={[
                { label: 'Cash the app says', value: money(cash) },
                { label: 'M-Pesa the app says', value: money(mpesa) },
                ...(counted === undefined
                  ? []
                  : [
                      {
                        label: 'Counted in the drawer',
                        value: money(counted),
                        note: 'What you actually counted',
                      },
                      overOrShort(difference),
                    ]),
              ]}
            />
            {closed ? (
              <Tip
                title={`Shift closed. ${difference ? 'Difference recorded.' : 'Level — nothing to explain.'}`}
              />
            ) : (
              <>
                <Field
                  big
                  label="Count the drawer"
                  kind="whole"
                  hint="Enter amount counted"
                  {...bind('counted')}
                />
                {counted === undefined ? null : (
                  <Button icon="shield" label="Close the shift" {...close.button({ counted })} />
                )}
              </>
            )}
          </>
        )}
      </Loaded>
      <Tip
        title="Count it in front of them"
        body="Do the count at handover, while the person who took the money is still standing here. A shortfall found the next morning is an argument; a shortfall found at handover is a conversation."
      />
    </Page>
  );
}

/**
 * Builds the last line of the count. Exactly 0 is "Level"; otherwise gap writes the amount with
 * its sign, and the note says in words which way it goes, so -200 reads "Less in the drawer than
 * the app says". Being a const below its user is fine, as it is called when the screen renders,
 * after the module has run.
 */
const overOrShort = (difference: number) => ({
  label: 'Over or short',
  strong: true,
  ...(difference === 0
    ? { value: 'Level', note: 'Nothing to explain — sign it off', tone: 'good' }
    : {
        value: gap(difference),
        note: `${difference > 0 ? 'More' : 'Less'} in the drawer than the app says`,
        tone: 'warn',
      }),
});
