import { File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';

/** What became of a file, as far as one can know. */
export type Sent = 'Shared' | 'Downloaded' | undefined;

/** Hands a PDF on by the phone's share sheet, which tells nobody what was chosen there. */
export async function sharePdf(name: string, base64: string): Promise<Sent> {
  const file = new File(Paths.cache, name.replace(/[/\\]/g, '-'));
  file.write(base64, { encoding: 'base64' });
  await shareAsync(file.uri, { mimeType: 'application/pdf', dialogTitle: name });
  return undefined;
}
