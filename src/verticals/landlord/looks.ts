import { formatAmount, join, owedTone, type PillLook, type RowItem, words } from '../../kit';
import type { Tenant } from './calls';

const TONES: Record<string, string> = {
  paid: 'good',
  active: 'good',
  applied: 'good',
  overdue: 'bad',
  expired: 'bad',
};

/** How an invoice, a lease or a rent review stands. */
export const statusPill = (status: string): PillLook => ({
  text: words(status),
  ink: TONES[status] ?? 'warn',
});

/** A tenant wherever tenants are listed: the unit, the rent, and what is owed. */
export const tenantRow = (tenant: Tenant): RowItem => ({
  key: tenant.id,
  title: tenant.name,
  lines: [join(tenant.unit, `Rent: ${formatAmount(tenant.rent)}`)],
  right: formatAmount(tenant.arrears),
  rightTone: owedTone(tenant.arrears),
  under: 'Arrears',
});

const hint = 'Search by name or unit...';

export const tenantSearch = {
  hint,
  texts: ({ name, unit, phone }: Pick<Tenant, 'name' | 'unit' | 'phone'>) => [name, unit, phone],
  none: 'No match',
};

/** For whatever belongs to a unit and to who lives there. */
export const unitSearch = {
  hint,
  texts: (one: { unit?: string; tenant_name?: string }) => [one.unit, one.tenant_name],
};

/** What was typed, without the texts that were left empty: they are not sent. */
export const given = <T extends object>(typed: T) =>
  Object.fromEntries(Object.entries(typed).filter(([, value]) => value !== '')) as T;

/** What is asked of a new tenant. */
export const PERSON = {
  name: { label: 'Full name', kind: 'name', need: 'Enter the name' },
  phone: { label: 'Phone (07xx...)', kind: 'phone', need: 'Enter the phone number' },
} as const;
