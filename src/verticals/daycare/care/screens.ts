/*
 * Gives each care screen the key by which the app opens it. Lists and standalone screens need
 * nothing more, while a form that is about one child names the list it belongs to as its parent
 * and asks for the child's id.
 */
import { type ScreenTable, section } from '../../../kit';
import { ConsentsScreen } from './consents';
import { IncidentFormScreen, IncidentScreen } from './incident';
import { MealsScreen } from './meals';
import { DoseFormScreen, MedicationScreen } from './medication';
import { PhotoFormScreen, PhotosScreen } from './photos';
import { DailyReportScreen, ReportFormScreen } from './report';
import { SupplyScreen } from './supplies';

/**
 * The lists repeat these keys as plain text when they open a form, such as "daycare-dose" for
 * medication, and pass the id as "child". A key or id renamed here has to be renamed there too.
 */
export const careScreens: ScreenTable = section('Care', 'work', {
  'daycare-reports': { title: 'Daily reports', screen: DailyReportScreen },
  'daycare-report': {
    title: 'Daily report',
    parent: 'daycare-reports',
    ids: ['child'],
    screen: ReportFormScreen,
  },
  'daycare-meals': { title: 'Meals', screen: MealsScreen },
  'daycare-medication': { title: 'Medication', screen: MedicationScreen },
  'daycare-dose': {
    title: 'Dose',
    parent: 'daycare-medication',
    ids: ['child'],
    screen: DoseFormScreen,
  },
  'daycare-incidents': { title: 'Incidents', screen: IncidentScreen },
  'daycare-incident-form': {
    title: 'Incident',
    parent: 'daycare-incidents',
    ids: ['child'],
    screen: IncidentFormScreen,
  },
  'daycare-photos': { title: 'Photos', screen: PhotosScreen },
  'daycare-photo': {
    title: 'Photo',
    parent: 'daycare-photos',
    ids: ['child'],
    screen: PhotoFormScreen,
  },
  'daycare-supplies': { title: 'Supply requests', screen: SupplyScreen },
  'daycare-consents': { title: 'Consents', screen: ConsentsScreen },
});
