import { createContext } from 'react';
import { may } from '../api/rights';
import type { Me } from '../api/signInCalls';
import { daysBetween, today } from './format';

/** Who works with the screen, with their role in its kind of business. */
export const Who = createContext<Me | undefined>(undefined);

/** The rows that a person may see: for whoever sees the day and not the week, none that say another day. */
export const visible = <T extends { date: string }>(rows: T[] = [], me?: Me) =>
  may('business', me) ? rows : rows.filter(({ date }) => !daysBetween(date, today()));
