import type { ScreenTable } from '../../../kit';
import { HostOrdersScreen } from './board';
import { HostOrderScreen } from './order';

/** Tailoring in the host shell, for a business that runs other kinds beside it. */
export const screens: ScreenTable = {
  tailor: { title: 'Orders', menu: 'Tailoring', screen: HostOrdersScreen },
  'tailor-order': { title: 'New order', parent: 'tailor', screen: HostOrderScreen },
};
