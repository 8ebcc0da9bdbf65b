import type { ScreenTable } from '../../../kit';

export const counterScreens: ScreenTable = {};
