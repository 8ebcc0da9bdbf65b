import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { session } from '../../api/client';
import { isWeb } from '../../api/settings';
import {
  Button,
  FONT,
  formatTime,
  join,
  notice,
  Page,
  RADIUS,
  Rows,
  tw,
  useSave,
  useTheme,
} from '../../kit';
import { ticketScan, type Verdict } from './calls';

const LOG_LENGTH = 50;

/** What the gate is told, and what the log says of it. */
const SIGNS = {
  CHECKING: { lead: '...', ink: tw.gray500 },
  ADMITTED: { lead: 'In', ink: '#10b981' },
  REJECTED: { lead: 'No', ink: tw.red500 },
  'SCAN AGAIN': { lead: '?', ink: tw.amber600 },
  'SAME GUEST?': { lead: '?', ink: tw.amber600 },
};

interface Scan extends Verdict {
  /** The code as it was read. */
  qr: string;
  sign: keyof typeof SIGNS;
  time?: string;
  /** It was scanned before, and no answer came. */
  again?: boolean;
}

const isAnswered = ({ sign }: Scan) => sign !== 'CHECKING' && sign !== 'SCAN AGAIN';

/** The "1002" of "JAZ27-1002": either may be typed. */
const numberIn = (text: string) => /(?:^|\W)(\d+)$/.exec(text)?.[1];

/** The scan without an answer that may have let this ticket in. Of a QR code nobody knows whose it was. */
const lostScan = (log: Scan[], ticket: string) => {
  const lost = log.filter(({ sign }) => sign === 'SCAN AGAIN');
  const withNumber = (number?: string) =>
    lost.find(one => numberIn(one.ticket_number ?? one.qr) === number);
  return withNumber(numberIn(ticket)) ?? withNumber(undefined);
};

/** Scans without an answer, by who was at the gate. The guest may come back after a look at another screen. */
const unheard = new Set<string>();
const heardOf = (qr: string) => `${session.epoch} ${qr}`;

/** What was scanned, the newest first, and the way to scan the next one. */
function useScans() {
  const [log, setLog] = useState<Scan[]>([]);
  const answer = (qr: string, said: Scan['sign'], verdict: Verdict) =>
    setLog(old => {
      const { ticket_number } = verdict;
      const asked = old.find(one => one.qr === qr && !isAnswered(one));
      // Turned away as one who is in already: perhaps it was the scan without an answer that let them in.
      const mayBeIn = said === 'REJECTED' && ticket_number;
      const lost = mayBeIn ? (asked?.again ? asked : lostScan(old, ticket_number)) : undefined;
      const sign = lost ? 'SAME GUEST?' : said;
      return old.map(one => {
        if (one === asked) return { ...verdict, qr, sign, time: formatTime(Date.now()) };
        // It let in one guest at most: from now on it is this one's.
        return one === lost ? { ...one, ticket_number } : one;
      });
    });
  const save = useSave(ticketScan, {
    done: (verdict, { qr_code }) =>
      answer(qr_code, verdict.valid ? 'ADMITTED' : 'REJECTED', verdict),
    // The guest still waits, and a second scan would turn them away.
    missed: ({ valid, ticket_number, message }) =>
      notice(valid ? 'ADMITTED' : 'REJECTED', join(ticket_number, message)),
    failed: ({ message, refusal, left }, { qr_code }) => {
      if (refusal) return answer(qr_code, 'REJECTED', { message, ...refusal });
      unheard.add(heardOf(qr_code));
      answer(qr_code, 'SCAN AGAIN', { message: 'No answer: scan it again' });
      if (left) return `${qr_code}: no answer. Scan it again.`;
    },
  });
  const scan = (qr: string) => {
    const isOther = (one: Scan) => one.qr !== qr || isAnswered(one);
    const again = unheard.delete(heardOf(qr));
    setLog(old => {
      const asked: Scan = { qr, sign: 'CHECKING', again };
      return [asked, ...old.filter(isOther)].slice(0, LOG_LENGTH);
    });
    save.send({ qr_code: qr, gate_id: null }, qr);
  };
  return { log, scan, busy: save.sending() };
}

/** Lets people in. A hand-held reader types into the field, so it keeps the focus and nobody has to tap. */
export function GateScannerScreen() {
  const theme = useTheme();
  const field = useRef<TextInput>(null);
  const [code, setCode] = useState('');
  const { log, scan, busy } = useScans();
  /** Always about the ticket that was scanned last: a late answer belongs to somebody further on. */
  const [shown] = log;

  const submit = (text: string) => {
    const qr = text.trim();
    setCode('');
    field.current?.focus();
    if (qr) scan(qr);
    else notice('Error', 'Enter or scan a QR code');
  };
  // Whatever was tapped last, what the reader types goes into the field.
  useEffect(() => {
    if (!isWeb) return;
    const catchKey = ({ key }: KeyboardEvent) => {
      if (key.length === 1 && !(document.activeElement instanceof HTMLInputElement))
        field.current?.focus();
    };
    document.addEventListener('keydown', catchKey);
    return () => document.removeEventListener('keydown', catchKey);
  }, []);
  const stay = () =>
    setTimeout(() => TextInput.State.currentlyFocusedInput() || field.current?.focus());

  const look = { backgroundColor: theme.surf, color: theme.ink, borderColor: theme.p500 };
  return (
    <Page title="Gate Scanner" line="Enter ticket QR code or ticket number to scan">
      <View style={styles.ask}>
        <TextInput
          ref={field}
          autoFocus
          aria-label="Ticket code"
          placeholder="Scan QR or enter ticket code..."
          placeholderTextColor={theme.faint}
          value={code}
          onChangeText={setCode}
          // Some readers press the return key twice.
          onSubmitEditing={({ nativeEvent: { text } }) => text && submit(text)}
          onBlur={isWeb ? undefined : stay}
          blurOnSubmit={false}
          returnKeyType="go"
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          style={[styles.field, look, { outlineColor: theme.p500 }, code !== '' && styles.typed]}
        />
        <Button label="Scan" busy={busy} busyLabel="Scanning..." onPress={() => submit(code)} />
      </View>
      {shown ? <Sign {...shown} /> : null}
      {log.length ? (
        <Rows
          label={`Scan Log (${log.length})`}
          rows={log.map(({ sign, ticket_number, qr, message, time }, i) => ({
            key: log.length - i,
            lead: SIGNS[sign].lead,
            title: ticket_number || qr.slice(0, 16),
            lines: [message],
            right: time,
            rightTone: SIGNS[sign].ink,
          }))}
        />
      ) : null}
    </Page>
  );
}

/** Read from a step away. */
function Sign(scan: Scan) {
  const theme = useTheme();
  const { sign, message, ticket_number, type_name, qr } = scan;
  const { ink } = SIGNS[sign];
  const lines = [
    message,
    ticket_number ? `Ticket: ${ticket_number}` : !isAnswered(scan) && qr.slice(0, 16),
    type_name && `Type: ${type_name}`,
    sign === 'SAME GUEST?' && 'A scan before had no answer: it may be this guest',
  ];
  return (
    <View accessible role="alert" style={[styles.sign, { backgroundColor: `${ink}10` }]}>
      <Text style={[styles.word, { color: ink }, sign.length > 8 && styles.long]}>{sign}</Text>
      {lines.map(line =>
        line ? (
          <Text key={line} style={[styles.line, { color: theme.ink }]}>
            {line}
          </Text>
        ) : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ask: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 58,
    borderWidth: 2,
    borderRadius: RADIUS.xl,
    paddingHorizontal: 8,
    fontSize: FONT.md,
    fontWeight: '700',
    textAlign: 'center',
  },
  typed: { fontSize: FONT['2xl'] },
  sign: {
    minHeight: 230,
    padding: 18,
    gap: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS['3xl'],
  },
  word: {
    fontSize: 56,
    lineHeight: 66,
    fontWeight: '900',
    textAlign: 'center',
  },
  long: { fontSize: 46 },
  line: { fontSize: FONT.xl, fontWeight: '700', textAlign: 'center' },
});
