import type { Person } from '../src/core/staff';
import type { Handler } from './practice';

export const dailytakings = (_staff: Person[]): Handler[] => [];
