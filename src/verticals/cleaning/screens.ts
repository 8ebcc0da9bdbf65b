/*
 * Joins the cleaning screens into one table; if a key repeats, the later group wins.
 */
import type { ScreenTable } from '../../kit';
import { screens as money } from './money/screens';
import { clients, dashboard, setup } from './office/screens';
import { screens as visits } from './visits/screens';

export const screens: ScreenTable = { ...dashboard, ...visits, ...clients, ...money, ...setup };
