import {
  Button,
  cents,
  Field,
  formatTime,
  isValid,
  Lines,
  Loaded,
  Note,
  Page,
  readAmount,
  said,
  Tip,
  toNumber,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { tailorCloseDay, tailorDay } from './calls';

const EXPLAIN =
  'Recorded against the name on this shift. It is a difference to explain now, not an error to find next week.';

/** Counts the drawer at the end of the day. */
export function CloseDayScreen() {
  const day = useLoad(tailorDay);
  const { entry, bind, clear } = useDraft({ counted: '' });
  const counted = readAmount(entry.counted);
  const save = useSave(tailorCloseDay, {
    done: (_, sent) => {
      clear();
      said('Closed', `Day closed. Signed for ${wholeMoney(sent.counted)}.`);
    },
  });
  return (
    <Page title="Close the day">
      <Loaded load={day}>
        {({ revenue: expected = 0, closed, ...today }) => {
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
              {closed ? (
                <Note>
                  {`Closed at ${formatTime(closed.closed_at)} by ${closed.closed_by}, with ${wholeMoney(closed.counted)} in the drawer.`}
                </Note>
              ) : null}
              <Field
                big
                label="What you counted"
                kind="amount"
                hint={String(expected)}
                {...bind('counted')}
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
                  body={EXPLAIN}
                />
              )}
              <Button
                label={isValid(counted) ? 'Close the day' : 'Count the drawer first'}
                {...save.button(isValid(counted) && { counted, expected })}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
