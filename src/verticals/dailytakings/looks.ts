import { money } from '../../kit';

/** A variance below 0 is cash that is missing, above 0 cash too much. */
export const varianceText = (variance = 0) =>
  variance ? `${money(Math.abs(variance))} ${variance < 0 ? 'short' : 'over'}` : 'Exact match';

export const varianceTone = (variance = 0) =>
  variance < 0 ? 'bad' : variance > 0 ? 'warn' : 'good';
