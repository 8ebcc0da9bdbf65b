import { formatAmount, toNumber } from '../../../kit';

/** "KES 1,500", and "KES -350" for a net below 0. */
export const kes = (amount?: unknown) => `KES ${formatAmount(toNumber(amount))}`;
