import { type ScreenTable, section } from '../../../kit';
import { DaycareConsentsScreen } from './consents';
import { DaycareIncidentForm, DaycareIncidentScreen } from './incident';
import { DaycareMealsScreen } from './meals';
import { DaycareDoseForm, DaycareMedicationScreen } from './medication';
import { DaycarePhotoForm, DaycarePhotosScreen } from './photos';
import { DaycareDailyReportScreen, DaycareReportForm } from './report';
import { DaycareSupplyScreen } from './supplies';

export const careScreens: ScreenTable = section('Care', 'work', {
  'daycare-reports': { title: 'Daily reports', screen: DaycareDailyReportScreen },
  'daycare-report': {
    title: 'Daily report',
    parent: 'daycare-reports',
    ids: ['child'],
    screen: DaycareReportForm,
  },
  'daycare-meals': { title: 'Meals', screen: DaycareMealsScreen },
  'daycare-medication': { title: 'Medication', screen: DaycareMedicationScreen },
  'daycare-dose': {
    title: 'Dose',
    parent: 'daycare-medication',
    ids: ['child'],
    screen: DaycareDoseForm,
  },
  'daycare-incidents': { title: 'Incidents', screen: DaycareIncidentScreen },
  'daycare-incident-form': {
    title: 'Incident',
    parent: 'daycare-incidents',
    ids: ['child'],
    screen: DaycareIncidentForm,
  },
  'daycare-photos': { title: 'Photos', screen: DaycarePhotosScreen },
  'daycare-photo': {
    title: 'Photo',
    parent: 'daycare-photos',
    ids: ['child'],
    screen: DaycarePhotoForm,
  },
  'daycare-supplies': { title: 'Supply requests', screen: DaycareSupplyScreen },
  'daycare-consents': { title: 'Consents', screen: DaycareConsentsScreen },
});
