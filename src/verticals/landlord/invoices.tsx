/*
 * Draws the two invoice screens, one to bill a month and one to look through what was billed. Both
 * load the same list and build their rows with `invoiceRow`, adding only the line underneath. The
 * choice of status filters the rows and the totals alike, so the figures belong to the rows of
 * that status.
 */
import {
  EntryForm,
  FormCard,
  formatAmount,
  join,
  may,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  sum,
  useChoice,
  useLoad,
} from '../../kit';
import { type Invoice, landlordInvoiceGenerate, landlordInvoices } from './calls';
import { given, statusPill, unitSearch } from './looks';

/**
 * An empty status counts as pending, like a missing one. Pill and filter both use this, so they
 * agree.
 */
const stateOf = ({ status }: Invoice) => status || 'pending';

const invoiceRow = (invoice: Invoice): RowItem => ({
  key: invoice.id,
  title: invoice.tenant_name,
  lines: [`Unit ${invoice.unit || '-'}`],
  right: formatAmount(invoice.amount),
  pill: statusPill(stateOf(invoice)),
});

/** Bills a month. */
export function GenerateScreen() {
  const invoices = useLoad(landlordInvoices);
  // The message checks for undefined rather than 0: a month already billed reads "0 invoices ·
  // Total: 0", while an answer without figures claims none.
  return (
    <RecordList
      title="Generate Invoices"
      above={
        <FormCard>
          <EntryForm
            title="Generate this cycle"
            fields={{ period: { label: 'Period (e.g. 2026-08) — blank for current', stays: true } }}
            call={landlordInvoiceGenerate}
            entry={given}
            button="Generate invoices"
            busyLabel="Generating..."
            done={({ count, total, period }) => [
              'Generated',
              join(
                count !== undefined && `${count} invoices`,
                total !== undefined && `Total: ${formatAmount(total)}`,
                period && `Period: ${period}`,
              ),
            ]}
          />
        </FormCard>
      }
      load={invoices}
      empty="No invoices yet — generate above"
      section={() => 'Recent invoices'}
      search={unitSearch}
      row={invoice => ({ ...invoiceRow(invoice), under: invoice.period || invoice.date || '-' })}
    />
  );
}

/** What was billed, and what of it is paid. */
export function InvoicesScreen({ me }: ScreenProps) {
  const invoices = useLoad(landlordInvoices);
  const [shown, chips] = useChoice(
    'all',
    { all: 'All', pending: 'Pending', paid: 'Paid', overdue: 'Overdue' },
    'Status',
  );
  const chosen = (list: readonly Invoice[]) =>
    list.filter(invoice => shown === 'all' || stateOf(invoice) === shown);
  return (
    <RecordList
      title="Invoices"
      above={chips}
      load={invoices}
      rows={chosen}
      empty="No invoices"
      search={unitSearch}
      head={list => {
        // Hides the totals only; the rows still show their amounts.
        if (!may('business', me)) return null;
        const total = (of: readonly Invoice[]) => formatAmount(sum(of, ({ amount }) => amount));
        // Counts an invoice in full or not at all. With Paid chosen both figures are equal; with
        // Pending chosen nothing is collected.
        const paid = chosen(list).filter(({ status }) => status === 'paid');
        return (
          <StatGrid
            stats={[
              { label: 'Total billed', value: total(chosen(list)), tone: 'primary' },
              { label: 'Collected', value: total(paid), tone: 'good' },
            ]}
          />
        );
      }}
      row={invoice => ({
        ...invoiceRow(invoice),
        under: `Due ${invoice.due_date || invoice.period || '-'}`,
        underTone: invoice.status === 'overdue' ? 'bad' : undefined,
      })}
    />
  );
}
