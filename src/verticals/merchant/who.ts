import type { Me } from '../../api/signInCalls';

/** What a customer or a helper knows the shop by. */
export const shopName = (me?: Me) => me?.business?.name || me?.name || 'My Business';

export const placeOf = ({ ward, county }: { ward?: string; county?: string }) =>
  [ward, county].filter(Boolean).join(', ') || 'Not set';
