import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { isWeb } from '../../api/settings';
import { Button, FONT, formatTime, Page, RADIUS, Rows, tone, useSave, useTheme } from '../../kit';
import { ticketScan, type Verdict } from './calls';

const LOG_LENGTH = 50;

interface Scan extends Verdict {
  /** The code as it was read. */
  qr: string;
  time: string;
}

/** What the gate is told: always about the ticket that was scanned last. */
interface Sign {
  qr: string;
  word: string;
  tone: string;
  lines: (string | undefined)[];
}

const signOf = (qr: string, { valid, message, ticket_number, type_name }: Verdict): Sign => ({
  qr,
  ...(valid ? { word: 'ADMITTED', tone: 'good' } : { word: 'REJECTED', tone: 'bad' }),
  lines: [message, ticket_number && `Ticket: ${ticket_number}`, type_name && `Type: ${type_name}`],
});

/** Lets people in. A hand-held reader types into the field, so it keeps the focus and nobody has to tap. */
export function GateScanner() {
  const theme = useTheme();
  const field = useRef<TextInput>(null);
  const [code, setCode] = useState('');
  const [sign, setSign] = useState<Sign>();
  const [log, setLog] = useState<Scan[]>([]);

  /** An answer that comes late belongs to somebody who stands no longer in front. */
  const show = (next: Sign) => setSign(now => (now?.qr === next.qr ? next : now));
  const judge = (qr: string, verdict: Verdict) => {
    show(signOf(qr, verdict));
    setLog(old => [{ ...verdict, qr, time: formatTime(Date.now()) }, ...old].slice(0, LOG_LENGTH));
  };
  const save = useSave(ticketScan, {
    done: (verdict, { qr_code }) => judge(qr_code, verdict),
    failed: ({ message, refusal }, { qr_code }) =>
      refusal
        ? judge(qr_code, { message, ...refusal, valid: false })
        : show({ qr: qr_code, word: 'SCAN AGAIN', tone: 'warn', lines: [message] }),
  });
  const scan = (text: string) => {
    const qr = text.trim();
    setCode('');
    field.current?.focus();
    if (qr) {
      setSign({ qr, word: 'CHECKING', tone: 'dim', lines: [qr.slice(0, 16)] });
      save.send({ qr_code: qr, gate_id: null }, qr);
    } else setSign({ qr, word: 'NO CODE', tone: 'warn', lines: ['Enter or scan a QR code'] });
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
          onSubmitEditing={({ nativeEvent: { text } }) => text && scan(text)}
          onBlur={isWeb ? undefined : stay}
          blurOnSubmit={false}
          returnKeyType="go"
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          style={[styles.field, look, { outlineColor: theme.p500 }, code !== '' && styles.typed]}
        />
        <Button
          label="Scan"
          busy={save.sending()}
          busyLabel="Scanning..."
          onPress={() => scan(code)}
        />
      </View>
      {sign ? (
        <View
          accessible
          role="alert"
          style={[styles.sign, { backgroundColor: tone(theme, sign.tone) }]}
        >
          <Text style={[styles.word, sign.word.length > 8 && styles.long]}>{sign.word}</Text>
          {sign.lines.filter(Boolean).map(line => (
            <Text key={line} style={styles.line}>
              {line}
            </Text>
          ))}
        </View>
      ) : null}
      {log.length ? (
        <Rows
          label={`Scan Log (${log.length})`}
          rows={log.map(({ valid, ticket_number, qr, message, time }, i) => ({
            key: log.length - i,
            lead: valid ? 'In' : 'No',
            title: ticket_number || qr.slice(0, 16),
            lines: [message],
            right: time,
            rightTone: valid ? 'good' : 'bad',
          }))}
        />
      ) : null}
    </Page>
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
  word: { color: '#FFFFFF', fontSize: 56, lineHeight: 66, fontWeight: '900' },
  long: { fontSize: 46 },
  line: { color: '#FFFFFF', fontSize: FONT.xl, fontWeight: '700', textAlign: 'center' },
});
