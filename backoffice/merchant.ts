import type { Person } from '../src/core/staff';
import type { Handler } from './practice';

export const merchant = (_staff: Person[]): Handler[] => [];
