import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import { makeListeners } from '../../kit/listeners';

/** Until the phone has said something else. */
let online = true;
const { listen, tellAll } = makeListeners();

function hear({ isConnected = true }: NetworkState) {
  online = isConnected;
  if (online) tellAll();
}
getNetworkStateAsync().then(hear, () => {});
addNetworkStateListener(hear);

/** False while the device knows that it has no network. */
export const isOnline = () => online;
/** Tells when there is a network again. */
export const atOnline = listen;
