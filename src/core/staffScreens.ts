import type { ScreenTable, VerticalApp } from '../kit';
import { StaffDetailScreen } from './staffDetail';
import { StaffListScreen } from './staffList';

/** The people of the business: the one place where they are added, changed and removed. */
export const staffScreens = {
  staff: { title: 'Staff', menu: 'Business', for: 'owner', screen: StaffListScreen },
  'staff-person': {
    title: 'Person',
    parent: 'staff',
    for: 'owner',
    ids: ['id'],
    screen: StaffDetailScreen,
  },
} satisfies ScreenTable;

/** The same in an app with a frame of its own, where its menu wants them. */
export function staffIn({ staff }: VerticalApp): ScreenTable {
  if (staff === false) return {};
  const { staff: list, 'staff-person': person } = staffScreens;
  return typeof staff === 'string'
    ? { 'staff-person': { ...person, parent: staff } }
    : { staff: { ...list, ...staff }, 'staff-person': person };
}
