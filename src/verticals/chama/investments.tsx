/*
 * Three screens cover what a group owns: a list with totals, a form that records a purchase and a
 * page for one item. A tap on a list row passes only the item's id, and the detail page loads that
 * item afresh instead of reusing the row. List and detail both fall back to the purchase amount
 * when an item has no current value, so an unvalued item shows as worth what it cost. The form
 * stands apart from the other two and sends its typed fields through chamaRecordInvestment.
 */
import {
  Button,
  FormCard,
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  useFields,
  useLoad,
  useSave,
  wordChoices,
} from '../../kit';
import { chamaInvestmentDetail, chamaInvestments, chamaRecordInvestment } from './calls';

/**
 * The form below starts its type field at 'property', so that word has to stay in this list or the
 * start value must change with it.
 */
const TYPES = wordChoices(['property', 'vehicle', 'business', 'other']);

/** What the group has bought, and what it is worth now. */
export const InvestmentsScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Investments"
    load={useLoad(chamaInvestments)}
    head={answer =>
      may('business', me) && (
        <StatGrid
          stats={[
            { label: 'Total invested', value: money(answer.total_invested), tone: 'good' },
            { label: 'Current value', value: money(answer.total_value), tone: 'good' },
            { label: 'Monthly income', value: money(answer.monthly_income) },
          ]}
        />
      )
    }
    rows={({ investments }) => investments}
    row={({ id, name, type, purchase_amount = 0, purchase_date = '', current_value }) => {
      // The fallback uses ??, so a current value of 0 stays 0 and counts as a loss. Bought at
      // 50,000 and never valued, an item shows 50,000 in the good tone, since equal counts as
      // good; valued at 40,000 it shows the warn tone.
      const value = current_value ?? purchase_amount;
      return {
        key: id,
        title: name,
        lines: [`${type || 'Other'} · Purchased ${purchase_date}`],
        right: money(value),
        rightTone: value >= purchase_amount ? 'good' : 'warn',
        // The key investmentId has to match both the prop that InvestmentDetailScreen reads and
        // the ids entry in the screen table.
        onPress: () => go('investment-detail', { investmentId: id }),
      };
    }}
    empty="No investments recorded."
  />
);

/** Something that the group has bought today. */
export function RecordInvestmentScreen() {
  const { fields, typed, isReadable, form } = useFields({
    name: { label: 'Investment name', hint: 'e.g. Plot in Ruiru' },
    type: { label: 'Type', options: TYPES, start: 'property', stays: true },
    purchase_amount: { label: 'Purchase amount (KSh)', kind: 'amount', hint: '0' },
    monthly_income: {
      label: 'Monthly income (optional)',
      kind: 'amount',
      hint: '0',
      ifEmpty: 0,
    },
    notes: { label: 'Notes (optional)', kind: 'note', hint: 'Any details...' },
  });
  const record = useSave(chamaRecordInvestment, {
    form,
    refused: 'Failed',
    // The message is put together from the values that were sent, not from the answer, which is
    // ignored here.
    done: (_, { name, purchase_amount }) => {
      said('Investment recorded', join(name, money(purchase_amount)));
    },
  });
  // These three fields are taken out because each needs handling before it is sent: name and
  // amount must be present, and a blank note goes out as undefined instead of an empty string. The
  // rest, type and monthly_income, passes through as typed. Until the form is readable and both
  // needed fields are there, the button receives a falsy value in place of an entry. The amount is
  // compared with undefined, so the check asks whether one was typed, not how large it is.
  const { name, purchase_amount, notes, ...rest } = typed;
  return (
    <Page title="Record an investment">
      <FormCard>
        {fields}
        <Button
          icon="plus"
          label={
            isReadable && purchase_amount
              ? `Record ${money(purchase_amount)} investment`
              : 'Record investment'
          }
          busyLabel="Recording..."
          {...record.button(
            isReadable &&
              name &&
              purchase_amount !== undefined && {
                name,
                purchase_amount,
                ...rest,
                notes: notes || undefined,
              },
          )}
        />
      </FormCard>
    </Page>
  );
}

/** An investment that was never valued has neither gained nor lost. */
function gainOf(cost = 0, value?: number) {
  // Null is tested although the type names only undefined, because null minus the cost would count
  // as 0 minus the cost and show a total loss.
  if (value === undefined || value === null) return { value: '-', sub: 'Not valued yet' };
  const gain = value - cost;
  // Multiplying by 1000, rounding and dividing by 10 keeps one decimal: a gain of 5,000 on a cost
  // of 30,000 gives 166.67, then 167, then 16.7. A cost of 0 skips the division and gives a plain
  // 0. The sign is dropped here and put back below.
  const percent = cost > 0 ? (Math.round((Math.abs(gain) / cost) * 1000) / 10).toFixed(1) : '0';
  // The two signs are handled differently. The gain still carries its own minus when it reaches
  // money, so only a plus is added, also for a gain of 0. The percent was made from the absolute
  // gain, so its minus is written here: cost 40,000 and value 35,000 give -12.5% in the warn tone.
  return {
    value: `${gain < 0 ? '' : '+'}${money(gain)}`,
    sub: `${gain < 0 && cost > 0 ? '-' : ''}${percent}%`,
    tone: gain < 0 ? 'warn' : 'good',
  };
}

export const InvestmentDetailScreen = ({
  investmentId,
}: ScreenProps & { investmentId: number }) => {
  // The result is kept in a variable because the page title reads it too. The title stands outside
  // Loaded, so it must cope with data that is not there yet.
  const load = useLoad(chamaInvestmentDetail, { investment_id: investmentId });
  return (
    <Page title={load.data?.name || 'Investment'}>
      <Loaded load={load}>
        {({ income_history = [], ...one }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Current value',
                  value: money(one.current_value ?? one.purchase_amount),
                  tone: 'good',
                },
                { label: 'Gain/Loss', ...gainOf(one.purchase_amount, one.current_value) },
              ]}
            />
            <Lines
              label="Details"
              lines={[
                { label: 'Name', value: one.name || '-' },
                { label: 'Type', value: one.type || '-' },
                { label: 'Purchase date', value: one.purchase_date || '-' },
                { label: 'Purchase amount', value: money(one.purchase_amount) },
                { label: 'Monthly income', value: money(one.monthly_income) },
                ...(one.notes ? [{ label: 'Notes', value: one.notes }] : []),
              ]}
            />
            {income_history.length ? (
              <Rows
                label="Income history"
                rows={income_history.map(({ month, amount }) => ({
                  title: month || '-',
                  right: money(amount),
                  rightTone: 'good',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
};
