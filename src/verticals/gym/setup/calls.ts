/*
 * Declares the settings calls of the gym and the shapes they carry. Profile, rules and template
 * come in pairs, one call to read and one to save, and the saves are marked for 'business'; the
 * audit log is only read.
 */
import { call } from '../../../api/call';
import type { Plan } from '../calls';

export interface Profile {
  business_name?: string;
  owner_phone?: string;
  city?: string;
  opening_time?: string;
  closing_time?: string;
}

export const gymProfile = call<void, { profile: Profile }>('/gym/profile');
export const gymProfileSave = call<Profile>('/gym/profile/save', { for: 'business' });

/** A new plan has no id yet. */
export const gymPlanSave = call<Omit<Plan, 'id'> & { id?: number }>('/gym/plan/save', {
  for: 'business',
});

export interface Rules {
  freeze_max_days?: number;
  grace_days?: number;
}

export const gymRules = call<void, { rules: Rules }>('/gym/rules');
export const gymRulesSave = call<Rules>('/gym/rules/save', { for: 'business' });

export interface ReceiptTemplate {
  show_logo?: boolean;
  footer_text?: string;
}

export const gymTemplate = call<
  void,
  {
    /**
     * Three profile fields travel with the template so that a preview needs one load; the save
     * takes only the logo and footer.
     */
    template: ReceiptTemplate & Pick<Profile, 'business_name' | 'opening_time' | 'closing_time'>;
  }
>('/gym/template');
export const gymTemplateSave = call<ReceiptTemplate>('/gym/template/save', { for: 'business' });

export interface AuditEntry {
  type: string;
  date: string;
  description: string;
  detail?: string;
  by?: string;
}

/**
 * The caller chooses how many days back to ask for.
 */
export const gymAudit = call<{ days: number }, { entries: AuditEntry[] }>('/gym/audit', {
  for: 'business',
});
