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

/** Reads the address once and clears it at the same moment, so that no password stays in it. */
export function takeLink(): Link | undefined {
  if (!isWeb || !window.location?.search) return undefined;
  const query = new URLSearchParams(window.location.search);
  const text = (key: string) => query.get(key) || undefined;
  const id = (key: string) => Number.parseInt(text(key) ?? '', 10) || undefined;
  if (!text('business')) return undefined;
  window.history.replaceState(null, '', window.location.pathname);
  return {
    business: text('business'),
    login: text('login'),
    password: text('password'),
    auto: text('auto') === '1',
    demo: text('demo') === '1',
    screen: text('screen'),
    params: { roomId: id('roomId'), guestId: id('guestId') },
  };
}
