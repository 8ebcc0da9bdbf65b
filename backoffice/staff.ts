import { getConfig, getStaff, type Person } from '../src/core/staff';
import { on } from './practice';

/** The staff paths that every business shares. */
export const staffAnswers = (staff: Person[], kinds: string[]) => [
  on(getStaff, () => staff),
  on(getConfig, () => ({
    apps: kinds.map((slug, i) => ({ id: i + 1, slug, name: slug })),
    business: { business_name: '', owner_phone: staff[0]?.phone, city: '' },
  })),
];
