/*
 * Joins both tables; on a shared id the office wins.
 */
import type { ScreenTable } from '../../kit';
import { counterScreens } from './counter/screens';
import { officeScreens } from './office/screens';

export const screens: ScreenTable = { ...counterScreens, ...officeScreens };
