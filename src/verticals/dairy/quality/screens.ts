import { type ScreenTable, section } from '../../../kit';
import { DairyCorrectionsScreen, DairyCorrectScreen } from './corrections';
import { DairyQualityScreen } from './milkTest';
import { DairyRejectScreen } from './reject';
import { DairySpoilageScreen, DairyTrendScreen } from './reports';

export const qualityScreens: ScreenTable = {
  ...section('Milk', 'work', {
    'dairy-quality': { title: 'Quality test', screen: DairyQualityScreen },
    'dairy-reject': { title: 'Reject delivery', screen: DairyRejectScreen },
    'dairy-corrections': { title: 'Corrections', screen: DairyCorrectionsScreen },
    'dairy-correct': {
      title: 'Request a correction',
      menu: false,
      parent: 'dairy-corrections',
      optional: ['id'],
      screen: DairyCorrectScreen,
    },
  }),
  ...section('Quality and losses', 'business', {
    'dairy-trend': { title: 'Quality trend', screen: DairyTrendScreen },
    'dairy-spoilage': { title: 'Spoilage', screen: DairySpoilageScreen },
  }),
};
