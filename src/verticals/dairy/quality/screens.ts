/*
 * Enters the quality screens in the screen table under two sections, the daily work with milk and
 * the figures for the business, by spreading both into one object.
 */
import { type ScreenTable, section } from '../../../kit';
import { CorrectionsScreen, CorrectScreen } from './corrections';
import { QualityScreen } from './milkTest';
import { RejectScreen } from './reject';
import { SpoilageScreen, TrendScreen } from './reports';

/**
 * The correction request names 'dairy-corrections' as its parent and takes an id.
 */
export const qualityScreens: ScreenTable = {
  ...section('Milk', 'work', {
    'dairy-quality': { title: 'Quality test', screen: QualityScreen },
    'dairy-reject': { title: 'Reject delivery', screen: RejectScreen },
    'dairy-corrections': { title: 'Corrections', screen: CorrectionsScreen },
    'dairy-correct': {
      title: 'Request a correction',
      parent: 'dairy-corrections',
      ids: ['id'],
      screen: CorrectScreen,
    },
  }),
  ...section('Quality and losses', 'business', {
    'dairy-trend': { title: 'Quality trend', screen: TrendScreen },
    'dairy-spoilage': { title: 'Spoilage', screen: SpoilageScreen },
  }),
};
