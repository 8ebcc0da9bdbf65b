/*
 * Declares the typed calls for pay, staff performance, the business's settings and the saving of
 * services. Reading the settings or one's own pay names no permission; performance and both saves
 * belong to 'business'.
 */
import { call } from '../../../api/call';
import type { Service } from '../calls';

export const fieldMyPay = call<
  void,
  {
    jobs: number;
    revenue: number;
    parts_cost: number;
    /**
     * A fraction, which MyPayScreen multiplies by 100 to show.
     */
    commission_rate: number;
    commission: number;
    deductions: number;
    net: number;
  }
>('/fieldservice/pay/mine');

export const fieldPerformance = call<
  void,
  {
    by_tech: {
      id: number;
      name: string;
      jobs: number;
      revenue: number;
      parts_cost: number;
      commission: number;
      avg_time: number;
    }[];
  }
>('/fieldservice/staff/performance', { for: 'business' });

/**
 * Each setting is optional because a business may not have set it; the forms supply their own
 * usual values.
 */
export interface Config {
  currency?: string;
  default_payment_terms?: number;
  day_rollover_hour?: number;
  parts_markup_default?: number;
  sms_reminder_days?: number;
  arrears_grace_days?: number;
  job_auto_invoice?: boolean;
  require_diagnosis?: boolean;
  require_parts_cost?: boolean;
  /** 0.2 is 20%. */
  commission_rate?: number;
  commission_basis?: 'revenue' | 'revenue_minus_parts';
}

export const fieldConfig = call<void, Config>('/fieldservice/config');
export const fieldConfigSave = call<Config>('/fieldservice/config/save', {
  for: 'business',
  once: true,
});
/**
 * `id` is present when an existing service is changed and absent for a new one.
 */
export const fieldServiceSave = call<Omit<Service, 'id'> & { id?: number }>(
  '/fieldservice/service/save',
  { for: 'business' },
);
