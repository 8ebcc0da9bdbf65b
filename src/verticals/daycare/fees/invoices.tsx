/*
 * Bills a term and lists the invoices, using one service in two ways: with list_only it reads,
 * without it it creates. The listing also supplies the terms and classes to choose from, the draft
 * holds the choice, and the button sends it.
 */
import {
  Button,
  Choices,
  choicesOf,
  money,
  RecordList,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareInvoices } from './calls';

/**
 * Also stands for an absent status or one that the table below does not know.
 */
const UNPAID = { text: 'Unpaid', ink: 'bad' };
const STATUS: Record<string, typeof UNPAID> = {
  paid: { text: 'Paid', ink: 'good' },
  partial: { text: 'Partial', ink: 'warn' },
};

/** Bills a term, for all children or one class, and lists what was billed. */
export function InvoiceScreen() {
  // The flag must stay: this call runs as soon as the screen opens, and without it invoices would
  // be made.
  const invoices = useLoad(daycareInvoices, { list_only: true });
  const { entry, bind } = useDraft(
    { term: undefined as number | undefined, room: 0 },
    { about: ['term', 'room'] },
  );
  const { terms = [], rooms = [] } = invoices.data ?? {};
  // Until a term is picked, the first in the list is used, and the picker shows that one too
  // because its value is set after bind. Room 0 means all classes; it is falsy, so class_room is
  // then left out of what is sent.
  const { room, term: term_id = terms[0]?.id } = entry;
  const run = useSave(daycareInvoices, {
    refused: 'Could not generate invoices',
    done: ({ created = 0 }) => said('Done', `${created} invoices generated`),
  });
  return (
    <RecordList
      title="Invoices"
      load={invoices}
      head={() => (
        <>
          <Choices label="Term" options={choicesOf(terms)} {...bind('term')} value={term_id} />
          <Choices
            label="Class filter"
            options={[{ value: 0, label: 'All' }, ...choicesOf(rooms)]}
            {...bind('room')}
          />
          <Button
            label="Generate invoices"
            {...run.button(term_id && { term_id, ...(room && { class_room: room }) })}
          />
        </>
      )}
      rows={answer => answer.invoices}
      empty="No invoices yet. Select a term and generate."
      search={{ hint: 'Search a child', texts: invoice => [invoice.child_name, invoice.room] }}
      row={invoice => ({
        key: invoice.id,
        title: invoice.child_name,
        lines: [`${invoice.room} - ${invoice.date}`],
        right: invoice.amount === undefined ? undefined : money(invoice.amount, 'KES'),
        pill: STATUS[invoice.status ?? ''] ?? UNPAID,
      })}
    />
  );
}
