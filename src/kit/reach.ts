import { Linking } from 'react-native';
import { isWeb } from '../api/settings';
import { notice } from './dialogs';

/** Reaching people with what the phone or the computer has for it. Sending is up to the person. */

/** How long another app may take to come up, in milliseconds. */
const PATIENCE = 1000;

/** Opens a link in the app that it is for. False when there is none. */
async function open(link: string): Promise<boolean> {
  if (isWeb) {
    // In this tab: a new one would stay behind empty.
    location.href = link;
    await new Promise(resolve => setTimeout(resolve, PATIENCE));
    return !document.hasFocus();
  }
  try {
    await Linking.openURL(link);
    return true;
  } catch {
    return false;
  }
}

/** Where no app takes it: ready to paste, or at least to read. */
async function copy(text: string) {
  try {
    await navigator.clipboard.writeText(text);
    notice('Copied, ready to paste', text);
  } catch {
    notice('No app here can send this', text);
  }
}

const bare = (phone: string) => phone.replace(/\s/g, '');
const coded = encodeURIComponent;

/** Calls a number. */
export async function dial(phone: string) {
  if (!(await open(`tel:${bare(phone)}`))) copy(phone);
}

/** "Call" on the row of somebody with a number. */
export const callTo = (phone?: string) =>
  phone ? [{ label: 'Call', onPress: () => dial(phone) }] : [];

/** Writes a text message, or calls where a phone sends none. */
export async function textTo(phone: string, message: string) {
  if (await open(`sms:${bare(phone)}?body=${coded(message)}`)) return;
  if (isWeb || !(await open(`tel:${bare(phone)}`))) copy(message);
}

/** Writes an e-mail. */
export async function mailTo(address: string) {
  if (!(await open(`mailto:${address}`))) copy(address);
}

/** Hands a text on: by WhatsApp or a text message, in the browser by whatever it offers. */
export async function share(text: string) {
  if (!isWeb)
    (await open(`whatsapp://send?text=${coded(text)}`)) ||
      (await open(`sms:?body=${coded(text)}`)) ||
      copy(text);
  else if (!navigator.share) copy(text);
  else
    navigator.share({ text }).catch(error => {
      // Closing it without a choice is one, too.
      if (error.name !== 'AbortError') copy(text);
    });
}
