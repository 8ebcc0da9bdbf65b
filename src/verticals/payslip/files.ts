import { File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';

/** What became of a file, as far as one can know. */
export type Sent = 'Shared' | 'Downloaded' | undefined;

/** Hands a file on by the phone's share sheet, which tells nobody what was chosen there. */
export async function shareFile(name: string, base64: string, mimeType: string): Promise<Sent> {
  const file = new File(Paths.cache, name.replace(/[/\\]/g, '-'));
  file.write(base64, { encoding: 'base64' });
  await shareAsync(file.uri, { mimeType, dialogTitle: name });
  return undefined;
}

/** "Save to files" is on the share sheet, too. */
export const keepFile = shareFile;
