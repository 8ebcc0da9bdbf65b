import type { ScreenTable } from '../../kit';
import { BnbRevparScreen } from './revpar';

export const screens: ScreenTable = {
  'bnb-revpar': {
    title: 'RevPAR',
    menu: 'Guest house',
    roles: ['owner'],
    screen: BnbRevparScreen,
  },
};
