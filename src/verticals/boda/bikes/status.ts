/*
 * Pairs four states of a bike with their pills.
 */
import { badPill, goodPill, latePill, owedPill } from '../looks';

export const STATUS = {
  earning: goodPill('Earning'),
  idle: owedPill('Idle'),
  repair: latePill('Repair'),
  stolen: badPill('Stolen'),
};
