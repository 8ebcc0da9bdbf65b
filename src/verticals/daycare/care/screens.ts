import type { ScreenTable } from '../../../kit';
import { DaycareConsentsScreen } from './consents';
import { DaycareIncidentForm, DaycareIncidentScreen } from './incident';
import { DaycareMealsScreen } from './meals';
import { DaycareDoseForm, DaycareMedicationScreen } from './medication';
import { DaycarePhotoForm, DaycarePhotosScreen } from './photos';
import { DaycareDailyReportScreen, DaycareReportForm } from './report';
import { DaycareSupplyScreen } from './supplies';

export const careScreens: ScreenTable = {
  'daycare-reports': { title: 'Daily reports', menu: 'Care', screen: DaycareDailyReportScreen },
  'daycare-report': {
    title: 'Daily report',
    parent: 'daycare-reports',
    ids: ['child'],
    screen: DaycareReportForm,
  },
  'daycare-meals': { title: 'Meals', menu: 'Care', screen: DaycareMealsScreen },
  'daycare-medication': { title: 'Medication', menu: 'Care', screen: DaycareMedicationScreen },
  'daycare-dose': {
    title: 'Dose',
    parent: 'daycare-medication',
    ids: ['child'],
    screen: DaycareDoseForm,
  },
  'daycare-incidents': { title: 'Incidents', menu: 'Care', screen: DaycareIncidentScreen },
  'daycare-incident-form': {
    title: 'Incident',
    parent: 'daycare-incidents',
    ids: ['child'],
    screen: DaycareIncidentForm,
  },
  'daycare-photos': { title: 'Photos', menu: 'Care', screen: DaycarePhotosScreen },
  'daycare-photo': {
    title: 'Photo',
    parent: 'daycare-photos',
    ids: ['child'],
    screen: DaycarePhotoForm,
  },
  'daycare-supplies': { title: 'Supply requests', menu: 'Care', screen: DaycareSupplyScreen },
  'daycare-consents': { title: 'Consents', menu: 'Care', screen: DaycareConsentsScreen },
};
