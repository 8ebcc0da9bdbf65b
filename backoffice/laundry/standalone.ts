import type { Handler } from '../practice';
import type { Records } from './records';

/** The laundry's other app asks for the same books in other words. */
export const standalone = (_records: Records): Handler[] => [];
