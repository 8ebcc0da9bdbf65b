/**
 * Turns a status or a rate into a tone name, with 'bad' as the fallback.
 */
const STATUS_TONES: Record<string, string> = { active: 'good', overdue: 'warn' };
export const statusTone = (status = '') => STATUS_TONES[status] ?? 'bad';

/**
 * 80 is 'good', 79 'warn', 59 'bad'; no rate counts as 0.
 */
export const rateTone = (rate = 0) => (rate >= 80 ? 'good' : rate >= 60 ? 'warn' : 'bad');
