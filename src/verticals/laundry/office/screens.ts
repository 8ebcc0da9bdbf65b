import type { ScreenTable } from '../../../kit';

export const officeScreens: ScreenTable = {};
