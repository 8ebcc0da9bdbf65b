import type { Handler } from '../practice';
import type { Records } from './records';

export const office = (_records: Records): Handler[] => [];
