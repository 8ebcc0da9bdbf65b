import type { ScreenTable } from '../kit';
import { StaffDetailScreen } from './staffDetail';
import { StaffListScreen } from './staffList';

/** The people of the business, for every app that has staff. */
export const staffScreens: ScreenTable = {
  staff: { title: 'Staff', menu: 'Business', roles: ['owner'], screen: StaffListScreen },
  'staff-person': {
    title: 'Person',
    parent: 'staff',
    roles: ['owner'],
    ids: ['id'],
    screen: StaffDetailScreen,
  },
};
