import {
  addNetworkStateListener,
  getNetworkStateAsync,
  type NetworkState,
  NetworkStateType,
} from 'expo-network';
import { makeListeners } from '../../kit/listeners';

/** Until the phone has said something else. */
let online = true;
const { listen, tellAll } = makeListeners();

/** A network that the phone has no name for counts as one, though it is not "connected". */
function hear({ type }: NetworkState) {
  const isBack = !online;
  online = type !== NetworkStateType.NONE;
  if (online && isBack) tellAll();
}
const look = () => getNetworkStateAsync().then(hear, () => {});
look();
addNetworkStateListener(hear);

/**
 * False while the device knows that it has no network. What an app in a pocket hears last may be wrong for good
 * (expo/expo#47846), so each "no" is looked up for the next time.
 */
export function isOnline() {
  if (!online) look();
  return online;
}

/** Tells when there is a network again. */
export const atOnline = listen;
