import type { Person } from '../src/core/staff';
import type { Handler } from './practice';

export const credit = (_staff: Person[]): Handler[] => [];
