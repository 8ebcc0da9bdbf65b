/*
 * Records the cash of one service by counting notes and coins, and lists the batches that the
 * signed-in person has counted. What is typed stays as text in a draft; each render reads it into
 * numbers and works out the total, the notes beside the fields and the body to send, so none of
 * these can lag behind the text. The save button gets either a message saying what is missing or
 * the finished body.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Choices,
  choicesOf,
  Field,
  formatDay,
  isValid,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  readWhole,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  sum,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { NOTES_AND_COINS, religiousBatch, religiousMyBatches, religiousServices } from './calls';

/** A count that was left unfinished is offered in these words: "1000 × 12". */
const pieces = (value: number) => `${value} ×`;

/** The offering of one service, counted by note and coin. */
export function OfferingBatchScreen() {
  const all = useLoad(religiousServices);
  const { entry, bind, edit, form } = useDraft(
    {
      service_id: undefined as number | undefined,
      counts: {} as Record<string, string>,
      envelopes: '',
      notes: '',
    },
    { about: false, stays: ['service_id'] },
  );
  // counts is keyed by the words of pieces, such as "1000 ×", and a field not yet typed in has no
  // entry. A change copies the whole record, to keep the other counts.
  const { service_id, counts } = entry;
  const lines = NOTES_AND_COINS.map(value => {
    const typed = counts[pieces(value)] ?? '';
    return { value, typed, count: readWhole(typed, 0) };
  });
  const envelope_count = readWhole(entry.envelopes, 0);
  // Zero and unreadable counts are left out. With 12 thousands and 3 fifties the total is 1000 ×
  // 12 + 50 × 3 = 12,150.
  const counted = lines.flatMap(({ value, count }) =>
    isValid(count) && count > 0 ? [{ value, count }] : [],
  );
  const total = sum(counted, ({ value, count }) => value * count);
  const isReadable = lines.every(({ count }) => isValid(count)) && isValid(envelope_count);
  const save = useSave(religiousBatch, {
    form,
    done: ({ cash_total }) => {
      said('Success', `Batch recorded${cash_total ? `: ${money(cash_total)}` : ''}`);
    },
  });
  // The service is asked for first. A total of 0 is held up too, so a batch of envelopes alone
  // cannot be confirmed.
  const missing =
    (!service_id && 'Select a service') || (!total && 'Count at least one denomination');
  // Falsy while any count or the number of envelopes cannot be read, even if the other counts add
  // up to a total, so no body is built from a partial reading.
  const batch = isReadable &&
    service_id && {
      service_id,
      lines: counted.map(({ value, count }) => ({ denomination: String(value), count })),
      envelope_count,
      notes: entry.notes.trim(),
    };
  return (
    <Page
      title="Offering Batch"
      footer={
        <Button label="Confirm batch" busyLabel="Recording..." {...save.button(missing || batch)} />
      }
    >
      <Loaded load={all}>
        {({ services = [] }) =>
          services.length ? (
            <Choices label="Service *" options={choicesOf(services)} {...bind('service_id')} />
          ) : (
            <Note>No services configured</Note>
          )
        }
      </Loaded>
      <SectionLabel>Cash Count by Denomination</SectionLabel>
      <View style={styles.cash}>
        {lines.map(({ value, typed, count }) => (
          <View key={value} style={styles.one}>
            <Field
              label={`KSh ${value}`}
              kind="whole"
              hint="0"
              value={typed}
              onChange={text => edit({ counts: { ...counts, [pieces(value)]: text } })}
              note={isValid(count) ? `= ${money(value * count)}` : undefined}
            />
          </View>
        ))}
      </View>
      <StatGrid stats={[{ label: 'Total Cash', value: money(total) }]} />
      <Field label="Envelopes counted" kind="whole" hint="0" {...bind('envelopes')} />
      <Field label="Notes" kind="note" hint="Optional" {...bind('notes')} />
    </Page>
  );
}

/** What the person who is signed in has counted. */
export const MyBatchesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="My Batches"
    action={<Button small label="Count an offering" onPress={() => go('offering-batch')} />}
    load={useLoad(religiousMyBatches)}
    rows={({ batches }) => batches}
    row={({ id, service_name, date, envelope_count, cash_total }) => ({
      key: id,
      title: service_name,
      lines: [join(formatDay(date), `${envelope_count} envelopes`)],
      right: money(cash_total),
      rightTone: 'good',
    })}
    empty="No batches recorded yet"
  />
);

const styles = StyleSheet.create({
  cash: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  one: { flexGrow: 1, flexBasis: 150 },
});
