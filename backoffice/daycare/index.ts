import type { Person } from '../../src/core/staff';
import type { Hire, Pins, Practice, Profile } from '../practice';
import { care } from './care';
import { door, presence } from './door';
import { fees } from './fees';
import { business, office, roll } from './office';
import { openRecords } from './records';
import { standalone } from './standalone';

export const practice: Practice = {
  name: 'Jua Kali Kids',
  location: 'South B, Nairobi',
  hint: 'the supervisor approves pickups with PIN 2222',
  answers: daycare,
};

function daycare(staff: Person[], _: Profile, __: Hire, pins: Pins) {
  // The supervisor signs in by phone, and approves at the door with a PIN.
  const [, supervisor] = staff;
  if (supervisor) {
    supervisor.has_pin = true;
    pins[supervisor.id] = '2222';
  }
  const records = openRecords(staff, pins);
  const parts = [door, presence, fees, care, roll, business, office];
  const answers = parts.flatMap(part => part(records));
  return [...answers, ...standalone(records, answers)];
}
