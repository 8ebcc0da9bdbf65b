import { call, listCall } from './call';
import { SESSION } from './client';

/** The person who is signed in and the business they are in, as the server tells it. */
export interface Me {
  user_id?: number | string;
  name?: string;
  username?: string;
  email?: string;
  role?: string;
  staff?: { role?: string };
  modules?: string[];
  business?: { name?: string; location?: string; modules?: string[] };
  /** Those that this person can sign in to. */
  businesses?: unknown[];
}

export interface BusinessChoice {
  name?: string;
  slug?: string;
  db?: string;
  trade?: string;
}

/** A name to tap on the shared phone. */
interface PinPerson {
  id: number;
  name: string;
  has_pin?: boolean;
}

/** Nothing in the answer means that nobody is signed in. */
export const sessionCall = call<void, Me>(SESSION);
/** Ends the session, also where no script can reach its cookie. */
export const logoutCall = call('/auth/logout');
export const listBusinesses = listCall<{ phone: string }, BusinessChoice>(
  '/auth/businesses',
  'businesses',
);
export const sendOtp = call<{ phone: string }, { dev_code?: string }>('/auth/otp/send');
export const verifyOtpCall = call<{ phone: string; code: string }>('/auth/otp/verify');
export const pinPeople = listCall<void, PinPerson>('/auth/pin/people', 'people');
export const verifyPinCall = call<{ staff_id: number; pin: string }>('/auth/pin/verify');
