import type { Person } from '../../src/core/staff';
import { cameIn, type Practice, type Profile } from '../practice';
import { desk } from './desk';
import { floor } from './floor';
import { members } from './members';
import { money } from './money';
import { openRecords } from './records';
import { setup } from './setup';
import { openTraining, training } from './training';

export const practice: Practice = {
  name: 'Simba Fitness',
  location: 'Thika Road, Nairobi',
  answers: gym,
};

function gym(staff: Person[], profile: Profile) {
  const records = openRecords(staff, profile);
  const lessons = openTraining(records);
  return [
    ...desk(records),
    ...members(records),
    ...training(records, lessons),
    ...money(records, lessons),
    ...floor(records),
    ...setup(records),
    cameIn(date => records.revenue(date, date)),
  ];
}
