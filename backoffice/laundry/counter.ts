import type { Handler } from '../practice';
import type { Records } from './records';

export const counter = (_records: Records): Handler[] => [];
