/*
 * Shows two lists under one title, the shifts of each staff member and the staff's certificates,
 * with tabs to switch between them. Shifts are looked up by the day's name in lower case, and a
 * day without one shows a dash.
 */
import { type PillLook, RecordList, useChoice, useLoad } from '../../../kit';
import { daycareCertificates, daycareRota, WEEKDAYS } from './calls';

const EXPIRED = { text: 'Expired', ink: 'bad' };
/**
 * A status that is no key here, the empty default included, falls through to EXPIRED.
 */
const STATUS: Record<string, PillLook> = {
  valid: { text: 'Valid', ink: 'good' },
  expiring: { text: 'Expiring', ink: 'warn' },
};

const TITLE = 'Staff Rota & Certificates';

/** Who works when, and whose papers run out. */
export function StaffRotaScreen() {
  const [tab, tabs] = useChoice(
    'schedule',
    { schedule: 'Schedule', certificates: 'Certificates' },
    TITLE,
  );
  // The shown tab's load gets undefined and the hidden one's gets null. Both hooks run on every
  // render, since React needs the same hooks in the same order.
  const rota = useLoad(daycareRota, tab === 'schedule' ? undefined : null);
  const papers = useLoad(daycareCertificates, tab === 'certificates' ? undefined : null);
  return tab === 'schedule' ? (
    <RecordList
      title={TITLE}
      above={tabs}
      load={rota}
      rows={({ staff }) => staff}
      empty="No schedule data"
      row={({ name, role, shifts = {} }) => ({
        title: name,
        lines: [role, ...WEEKDAYS.map(day => `${day}  ${shifts[day.toLowerCase()] || '-'}`)],
      })}
    />
  ) : (
    <RecordList
      title={TITLE}
      above={tabs}
      load={papers}
      rows={({ certificates }) => certificates}
      empty="No certificates"
      row={({ staff_name, certificate_name, expiry_date, status = '' }) => ({
        title: staff_name,
        lines: [certificate_name, `Expires: ${expiry_date}`],
        pill: STATUS[status] ?? EXPIRED,
      })}
    />
  );
}
