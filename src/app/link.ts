import { isWeb } from '../api/settings';

/** What the page's address asks for. A phone has no address. */
export interface Link {
  business?: string;
  login?: string;
  password?: string;
  auto: boolean;
  demo: boolean;
  screen?: string;
  params: { roomId?: number; guestId?: number };
}

/** The web address of the community marketplace's own app, which needs no sign-in to the back office. */
export const wantsCommunity = () =>
  isWeb && new URLSearchParams(window.location?.search).get('v1') === '1';

/**
 * A reload opens what is on the screen now, not what an old address asked for. That may still stand in an
 * earlier entry of the history, to which "Back" leads.
 */
export function clearAddress() {
  if (!isWeb) return;
  if (window.location?.search)
    window.history.replaceState(window.history.state, '', window.location.pathname);
  window.addEventListener('popstate', clearAddress);
}

/** Where `public/index.html` leaves a link with a password. */
const HANDED_OVER = 'pelivox_link';

/** True while `public/index.html` takes the page, and a password, to the bare address. */
export function isRedirecting(): boolean {
  const search = isWeb && window.location?.search;
  return Boolean(search) && sessionStorage.getItem(HANDED_OVER) === search;
}

function handedOver() {
  try {
    const search = sessionStorage.getItem(HANDED_OVER);
    sessionStorage.removeItem(HANDED_OVER);
    return search;
  } catch {
    return null;
  }
}

/** Reads the address once and clears it at the same moment, so that no password stays in it. */
export function takeLink(): Link | undefined {
  const search = isWeb && (handedOver() || window.location?.search);
  if (!search) return undefined;
  const query = new URLSearchParams(search);
  const text = (key: string) => query.get(key) || undefined;
  const id = (key: string) => Number.parseInt(text(key) ?? '', 10) || undefined;
  if (text('password') || (text('business') && text('demo') !== '1')) clearAddress();
  if (!text('business')) return undefined;
  return {
    business: text('business'),
    login: text('login'),
    password: text('password'),
    auto: Boolean(text('auto')),
    demo: text('demo') === '1' && text('auto') === '1',
    screen: text('screen'),
    params: { roomId: id('roomId'), guestId: id('guestId') },
  };
}
