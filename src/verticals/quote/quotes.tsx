/*
 * Shows the quotes as a searchable list, and one quote in full with the moves open to it. The list
 * hands the id of a pressed row to the detail screen, which loads the quote itself and takes its
 * buttons from MOVES by the state that came back. A plain move is saved with quoteState; turning
 * the quote into an invoice goes through quoteToInvoice and leads on to that invoice.
 */
import {
  Button,
  ButtonRow,
  humanize,
  Lines,
  Link,
  Loaded,
  money,
  Note,
  Page,
  Pill,
  RecordList,
  Rows,
  type ScreenProps,
  said,
  useChoice,
  useLoad,
  useSave,
} from '../../kit';
import {
  MOVES,
  type QuoteState,
  quoteDetail,
  quoteList,
  quoteState,
  quoteToInvoice,
} from './calls';
import { costAndMargin, lineRow, wordPill } from './looks';

/** All quotes, the newest first. */
export function QuotesScreen({ go }: ScreenProps) {
  // The choice "all" is no state of a quote, so it is turned into an empty filter below; any other
  // choice is sent as the state asked for.
  const [state, chips] = useChoice(
    'all',
    {
      all: 'All',
      draft: 'Draft',
      sent: 'Sent',
      accepted: 'Accepted',
      rejected: 'Rejected',
      invoiced: 'Invoiced',
    },
    'State',
  );
  return (
    <RecordList
      title="All Quotes"
      action={<Button small label="+ New" onPress={() => go('qi-create-quote')} />}
      load={useLoad(quoteList, state === 'all' ? {} : { state })}
      rows={answer => answer.quotes}
      above={chips}
      empty="No quotes found"
      search={{
        hint: 'Search a number or customer',
        texts: ({ number, customer_name }) => [number, customer_name],
      }}
      row={({ id, number, customer_name, date, total, state: now }) => ({
        key: id,
        title: number,
        lines: [customer_name, date],
        right: money(total),
        pill: wordPill(now),
        onPress: () => go('qi-quote-detail', { quoteId: id }),
      })}
    />
  );
}

/** One quote, and where it can go from here. */
export function DetailScreen({ quoteId, go }: ScreenProps & { quoteId: number }) {
  const load = useLoad(quoteDetail, { quote_id: quoteId });
  // Until the answer is there, data is undefined and the title falls back to "Quote", with no pill
  // or buttons. A quote without cost_total is shown with its total alone, leaving out cost and
  // margin.
  const { quote } = load.data ?? {};
  return (
    <Page
      title={quote?.number ?? 'Quote'}
      action={quote && <Pill {...wordPill(quote.state)} />}
      footer={
        quote && MOVES[quote.state]?.length ? (
          <Moves quoteId={quoteId} go={go} state={quote.state} />
        ) : undefined
      }
    >
      <Loaded load={load}>
        {() =>
          quote ? (
            <>
              <Link
                label={quote.customer_name}
                onPress={() => go('qi-customer-detail', { customerId: quote.customer_id })}
              />
              <Note>{`Date: ${quote.date} | Expires: ${quote.expiry_date || 'N/A'}`}</Note>
              <Rows label="Line Items" rows={(quote.lines ?? []).map(lineRow)} />
              <Lines
                lines={[
                  { label: 'Total', value: money(quote.total), strong: true },
                  ...(quote.cost_total === undefined ? [] : costAndMargin(quote)),
                ]}
              />
              {quote.notes ? <Note>{quote.notes}</Note> : null}
            </>
          ) : (
            <Note>Quote not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

interface MovesProps extends Pick<ScreenProps, 'go'> {
  quoteId: number;
  state: QuoteState;
}

/**
 * The next state "invoiced" is not set with quoteState: it needs a new invoice, whose id comes
 * back from quoteToInvoice, and it asks for confirmation first. The other moves pass no question.
 * The caller renders this only when MOVES has a next state, so there is no empty button row.
 */
function Moves({ quoteId, state, go }: MovesProps) {
  const move = useSave(quoteState, { refused: 'Failed' });
  const convert = useSave(quoteToInvoice, {
    refused: 'Failed',
    done: ({ invoice_id, invoice_number }) => {
      go('qi-invoice-detail', { invoiceId: invoice_id });
      said('Invoice Created', invoice_number);
    },
  });
  return (
    <ButtonRow>
      {MOVES[state].map(next =>
        next === 'invoiced' ? (
          <Button
            key={next}
            label="Convert to Invoice"
            {...convert.button({ quote_id: quoteId }, quoteId, [
              'Convert to Invoice',
              'Create invoice from this quote?',
              'Convert',
            ])}
          />
        ) : (
          <Button
            key={next}
            secondary
            label={humanize(next)}
            {...move.button({ quote_id: quoteId, state: next }, quoteId)}
          />
        ),
      )}
    </ButtonRow>
  );
}
