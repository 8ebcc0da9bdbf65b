import type { ScreenTable } from '../../../kit';
import { DairyCorrectionsScreen, DairyCorrectScreen } from './corrections';
import { DairyQualityScreen } from './milkTest';
import { DairyRejectScreen } from './reject';
import { DairySpoilageScreen, DairyTrendScreen } from './reports';

export const qualityScreens: ScreenTable = {
  'dairy-quality': { title: 'Quality test', menu: 'Milk', screen: DairyQualityScreen },
  'dairy-reject': { title: 'Reject delivery', menu: 'Milk', screen: DairyRejectScreen },
  'dairy-corrections': { title: 'Corrections', menu: 'Milk', screen: DairyCorrectionsScreen },
  'dairy-correct': {
    title: 'Request a correction',
    parent: 'dairy-corrections',
    optional: ['id'],
    screen: DairyCorrectScreen,
  },
  'dairy-trend': { title: 'Quality trend', menu: 'Quality and losses', screen: DairyTrendScreen },
  'dairy-spoilage': { title: 'Spoilage', menu: 'Quality and losses', screen: DairySpoilageScreen },
};
