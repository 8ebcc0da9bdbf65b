/*
 * Declares the requests that the care screens make and the shape of what they send and get back.
 * Each request ties a server path to its parameters and answer, so a form that builds a wrong
 * entry fails at compile time. Nothing is sent until a screen hands the request to a load or a
 * save.
 */
import { call } from '../../../api/call';
import type { Child } from '../calls';

/**
 * The type below is derived from this list. A kind added here gets its own toggle, and every child
 * counts as lacking it until a parent agrees.
 */
export const CONSENTS = ['photo', 'outings', 'medication', 'emergency'] as const;
export type Consent = (typeof CONSENTS)[number];

export interface ConsentingChild extends Child {
  /** What is missing was not given. */
  consents?: Partial<Record<Consent, boolean>>;
}

export const daycareConsents = call<void, { children: ConsentingChild[] }>('/daycare/consents');
export const daycareConsentUpdate = call<{ child_id: number; field: Consent; value: boolean }>(
  '/daycare/consent/update',
  { once: true },
);

export interface DailyReport {
  child_id: number;
  meals: string;
  nap_time: string;
  /** In minutes, as it was typed. */
  nap_duration: string;
  mood: string;
  /**
   * All five keys are required, so an activity that did not take place is sent as false and not
   * left out.
   */
  activities: Record<'art' | 'outdoor' | 'music' | 'story' | 'free_play', boolean>;
  toilet_notes: string;
}

export const daycareDailyReport = call<DailyReport>('/daycare/daily-report');

export interface Photo {
  child_id: number;
  /** The picture itself. */
  photo_base64: string;
  caption: string;
}

export const daycarePhotoUpload = call<Photo>('/daycare/photo/upload');

export interface Incident {
  child_id: number;
  type: string;
  severity: string;
  description: string;
  first_aid: string;
}

export const daycareIncident = call<Incident>('/daycare/incident');

export interface Dose {
  child_id: number;
  medication_name: string;
  dose: string;
  time: string;
}

/** Nobody can change a record of medication, so it must never be there twice. */
export const daycareMedication = call<Dose>('/daycare/medication');

export const daycareSupplyRequest = call<{ child_id: number; items: string[]; notes: string }>(
  '/daycare/supply-request',
);

/** By day ("mon") and meal ("snack am"). */
export type WeekMenu = Record<string, Record<string, string>>;

export const daycareMenu = call<void, { menu: WeekMenu; children: Child[] }>('/daycare/meals/menu');
export const daycareMealLog = call<{ child_id: number; meal_type: string; status: string }>(
  '/daycare/meals/log',
);
