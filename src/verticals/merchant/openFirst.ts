import { Linking } from 'react-native';

/** Opens the first of these links that the phone can open. Sending is up to the person. */
export async function openFirst(...links: string[]) {
  for (const link of links) {
    try {
      await Linking.openURL(link);
      return;
    } catch {
      // No app for it: try the next one.
    }
  }
}
