import type { Answered } from './office';

/** The practice community directory: a server of its own, with its own way to say who asks. */
export function openCommunity() {
  const answer = (path: string, _params: Record<string, unknown>, _token?: string): Answered => ({
    status: 404,
    body: { error: { message: `Unknown path: ${path}` } },
  });
  return { answer };
}
