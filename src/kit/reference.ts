import { getRandomBytes } from './random';

/** A random UUID, also on a page without https. */
export function uuid(): string {
  const bytes = getRandomBytes(16);
  bytes[6] = ((bytes[6] ?? 0) & 0x0f) | 0x40;
  bytes[8] = ((bytes[8] ?? 0) & 0x3f) | 0x80;
  const hex = Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}

/** Marks one write, so that the server counts a repeat once: "LT-1767225600000-9f3a1c", or a UUID. */
export const clientRef = (prefix?: string) =>
  prefix ? `${prefix}-${Date.now()}-${uuid().slice(0, 6)}` : uuid();
