/*
 * Shows the shop's counter code at full brightness and offers it for printing. One load of
 * communityQr feeds the whole page: CodeCard draws the picture and the written code, and
 * PrintButton takes the PDF from the same answer. Both cope with a missing file, so the page still
 * works when the directory sends only the text of the code.
 */
import { StyleSheet, Text } from 'react-native';
import { isWeb } from '../../../api/settings';
import {
  Button,
  Card,
  FONT,
  Loaded,
  Note,
  notice,
  Page,
  Picture,
  Rows,
  type ScreenProps,
  useLoad,
  useTheme,
} from '../../../kit';
import { useBrightScreen } from './brightScreen';
import { type CounterCode, communityQr } from './calls';

const STEPS = [
  'The member scans this code at your counter.',
  'They confirm on their own phone. Their diamonds are deducted then.',
  'You get a notification saying who redeemed what, and how much to take off.',
  'You give the discount. Pelivox refunds it into your campaign wallet.',
];

/** The shop's code, to hold up to a member or to print for the counter. */
export function CounterQrScreen({ go }: ScreenProps) {
  const code = useLoad(communityQr);
  useBrightScreen();
  return (
    <Page title="Counter QR code">
      <Loaded load={code}>
        {answer => (
          <>
            <CodeCard {...answer} />
            <Rows
              label="How a redemption works"
              rows={STEPS.map((title, i) => ({ title, lead: String(i + 1) }))}
            />
            <Note>
              You never have to approve anything, and you never act on what a member shows you on
              their screen — only on your own notification.
            </Note>
            <PrintButton pdf={answer.pdf_base64} />
            <Button
              secondary
              label="See your redemptions"
              onPress={() => go('community-redemptions')}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Without a picture the card falls back to the business name and a hint to connect, while the
 * written code stays in both cases.
 */
function CodeCard({ qr_payload, business_name, png_base64 }: Partial<CounterCode>) {
  const theme = useTheme();
  const small = [styles.small, { color: theme.dim }];
  return (
    <Card style={styles.card}>
      {png_base64 ? (
        <Picture
          label={`Counter QR code for ${business_name}`}
          uri={`data:image/png;base64,${png_base64}`}
          style={{ ...styles.picture, aspectRatio: shapeOf(png_base64) }}
        />
      ) : (
        <>
          <Text style={[styles.name, { color: theme.ink }]}>{business_name}</Text>
          <Text style={small}>
            Your scannable code loads from the community directory. Connect this business to see it.
          </Text>
        </>
      )}
      <Text style={small}>CODE</Text>
      <Text style={[styles.code, { color: theme.ink }]}>{qr_payload}</Text>
      <Text style={small}>
        {png_base64
          ? 'Hold this up for the customer to scan, or print it and keep it on your counter.'
          : 'Members scan this code to unlock their discount.'}
      </Text>
    </Card>
  );
}

/** Width over height of a picture, which a PNG tells in its first bytes. */
function shapeOf(png: string) {
  // 32 base64 characters decode to 24 bytes, just enough: 8 of signature, 8 of chunk length and
  // type, then 4 each of width and height. The cut must stay a multiple of 4 characters for atob
  // to get whole groups. The ratio is needed because the picture's style sets a width but no
  // height.
  const head = atob(png.slice(0, 32));
  // PNG numbers have their highest byte first, so the bytes 0, 0, 1, 44 make 1 * 256 + 44 = 300.
  const read = (at: number) =>
    [...head.slice(at, at + 4)].reduce((size, char) => size * 256 + char.charCodeAt(0), 0);
  // Width starts at byte 16 and height at byte 20; 600 by 800 gives 0.75.
  return read(16) / read(20);
}

/** A browser saves the card that the directory has made for printing; a phone can't print it. */
function PrintButton({ pdf }: { pdf?: string }) {
  // Both are needed: a browser whose answer held no PDF gets the advice below as well.
  if (isWeb && pdf) {
    const download = () => {
      // The file is already in memory, so a link that is never put on the page carries it as a
      // data address. The download name makes the browser save it instead of opening it.
      const link = document.createElement('a');
      link.href = `data:application/pdf;base64,${pdf}`;
      link.download = 'counter-card.pdf';
      link.click();
    };
    return <Button label="Download the card to print" onPress={download} />;
  }
  return (
    <Button
      label="Printing? Open Pelivox on a computer"
      onPress={() =>
        notice(
          'Printing the counter card',
          'Open this page in a browser on a computer and the print-ready PDF downloads there. On the phone, hold this screen up and the customer can scan it directly.',
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12, padding: 16 },
  picture: { width: '100%', maxWidth: 340, backgroundColor: '#FFFFFF' },
  name: { fontSize: FONT.xl, fontWeight: '800' },
  code: { fontSize: 22, fontWeight: '800', letterSpacing: 2 },
  small: { maxWidth: 300, fontSize: FONT.sm, lineHeight: 18, textAlign: 'center' },
});
