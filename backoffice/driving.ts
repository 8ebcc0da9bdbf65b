/*
 * Supplies an empty list of handlers, whatever staff it is given.
 */
import type { Person } from '../src/core/staff';
import type { Handler } from './practice';

export const driving = (_staff: Person[]): Handler[] => [];
