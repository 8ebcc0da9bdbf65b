import { Refusal } from '../src/api/call';
import { communityQr } from '../src/verticals/merchant/community/calls';
import { openSamples } from '../src/verticals/merchant/community/samples';
import { CARD } from './communityCard';
import type { Answered } from './practice';

/** Connects the practice shop to its listing: type it under "Connect listing". */
export const COMMUNITY_CODE = 'njeri-2741';

/** What only the demo keeps. */
const UNKNOWN = ['about', 'honoured', 'icon'];

/** The practice community directory: a server of its own, with its own way to say who asks. */
export function openCommunity() {
  const answers = openSamples();
  const answer = (path: string, params: Record<string, unknown>, token?: string): Answered => {
    const { action, ...rest } = params;
    const wanted = [path, action].filter(Boolean).join(' ');
    const run = answers.get(wanted);
    if (!run) return { status: 404, body: { error: { message: `Unknown path: ${wanted}` } } };
    if (token !== COMMUNITY_CODE)
      return {
        status: 200,
        body: { error: { message: 'Access denied', data: { name: 'AccessDenied' } } },
      };
    try {
      const told = JSON.stringify(run(rest as never), (field, value) =>
        UNKNOWN.includes(field) ? undefined : value,
      );
      const picture = path === communityQr.path ? CARD : {};
      return { status: 200, body: { result: { ...JSON.parse(told), ...picture } } };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return { status: 200, body: { result: { error: error.answer.code } } };
    }
  };
  return { answer };
}
