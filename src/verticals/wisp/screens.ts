/*
 * Merges the four areas' screen tables into one; on an equal key the later spread wins, office
 * last.
 */
import type { ScreenTable } from '../../kit';
import { screens as billing } from './billing/screens';
import { screens as network } from './network/screens';
import { screens as office } from './office/screens';
import { screens as subscribers } from './subscribers/screens';

export const screens: ScreenTable = { ...subscribers, ...billing, ...network, ...office };
