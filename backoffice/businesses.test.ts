/*
 * Hires and removes people in a business of two kinds to show that ids run on across the whole
 * staff: Ruth gets 5 and leaves, and Mary gets 6.
 */
import { removeStaff } from '../src/core/staff';
import { religiousStaffAdd } from '../src/verticals/religious/calls';
import { openBusiness } from './businesses';
import { askIn, byId } from './practice';

test('who joins takes the id of nobody who left or works in another kind of business', () => {
  const plan = { slug: 'two', name: 'Two', location: 'Thika', kinds: ['religious', 'rent'] };
  const { answers, staff, pins } = openBusiness(plan);
  const owner = byId(staff, 1);
  const ask = askIn(answers);
  const join = (name: string, pin: string) =>
    ask(religiousStaffAdd, { name, phone: '', role: 'counter', pin }, owner);

  // Takes person 4 out of one kind while he stays on the staff, so 4 is still in use.
  byId(staff, 4).roles = { religious: 'none' };
  join('Ruth', '4321');
  ask(removeStaff, { staff_id: 5 }, owner);
  join('Mary', '8765');

  expect(staff.map(({ id }) => id)).toEqual([1, 2, 3, 4, 6]);
  expect(pins).toMatchObject({ 5: '4321', 6: '8765' });
});
