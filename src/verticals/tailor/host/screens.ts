import { type ScreenTable, section } from '../../../kit';
import { HostOrdersScreen } from './board';
import { HostOrderScreen } from './order';

/** Tailoring in the host shell, for a business that runs other kinds beside it. */
export const screens: ScreenTable = section('Tailoring', 'work', {
  tailor: { title: 'Orders', screen: HostOrdersScreen },
  'tailor-order': {
    title: 'New order',
    menu: undefined,
    parent: 'tailor',
    screen: HostOrderScreen,
  },
});
