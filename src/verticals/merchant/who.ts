import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Staff sell and take money in. The shop's records are the owner's. */
export const OWNERS = ['owner'];

export const isOwner = (me?: Me) => maySee({ roles: OWNERS }, me);

/** What a customer or a helper knows the shop by. */
export const shopName = (me?: Me) => me?.business?.name || me?.name || 'My Business';

export const placeOf = ({ ward, county }: { ward?: string; county?: string }) =>
  [ward, county].filter(Boolean).join(', ') || 'Not set';
