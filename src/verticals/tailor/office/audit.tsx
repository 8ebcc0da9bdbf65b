/*
 * Lists the recorded exceptions with what changed, who did it and when. Each entry's type is
 * looked up in a table for the text and colour of its pill.
 */
import { formatMoment, join, plural, RecordList, tw, useLoad } from '../../../kit';
import { tailorAudit } from './calls';

/**
 * Keyed by the entry_type that the server sends, so the keys must match it exactly.
 */
const KINDS: Record<string, { text: string; ink: string }> = {
  price_override: { text: 'Price Override', ink: tw.red600 },
  deposit_waiver: { text: 'Deposit Waiver', ink: tw.amber500 },
  date_change: { text: 'Date Change', ink: tw.blue500 },
  rework: { text: 'Rework', ink: '#8B5CF6' },
  cancellation: { text: 'Cancellation', ink: tw.red600 },
  material_price_change: { text: 'Material Price Change', ink: tw.amber500 },
};

/** The exceptions that somebody made. */
export function AuditScreen() {
  const entries = useLoad(tailorAudit);
  return (
    <RecordList
      title="Audit log"
      line={list => (list.length ? plural(list.length, 'entry', 'entries') : '')}
      load={entries}
      empty={['No audit entries yet', 'Overrides, waivers, and changes appear here']}
      row={entry => {
        // A type that is not in the table still gets a pill, with its raw name in gray, so a new
        // kind of entry shows up before it is added above.
        const { text, ink } = KINDS[entry.entry_type] ?? {
          text: entry.entry_type,
          ink: tw.gray500,
        };
        // The old and new values are optional, and an entry may have one without the other, so
        // each gets its prefix only when present.
        return {
          key: entry.id,
          over: entry.order_number,
          title: entry.description,
          lines: [
            join(
              entry.old_value && `Was: ${entry.old_value}`,
              entry.new_value && `Now: ${entry.new_value}`,
            ),
            join(entry.user_name, entry.create_date && formatMoment(entry.create_date)),
          ],
          pill: { text, ink },
        };
      }}
    />
  );
}
