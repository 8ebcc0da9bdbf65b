import type { ScreenTable, VerticalApp } from '../../kit';
import { sampleScreens } from '../../kit/samples';
import { Generate, Invoices } from './invoices';
import { Inspections, Movein, Moveout } from './moves';
import { Dashboard, Occupancy, Vacant } from './overview';
import { Collect, Record } from './payments';
import { Leases, ManageUnits, Properties, Tenants, Units } from './portfolio';
import { Template } from './receipt';
import { Arrears, Rentroll } from './roll';
import { SAMPLES } from './samples';
import { Profit, Report, Statements } from './statements';
import { Charges, Deposits, Latefees, Meters, Rates, Reviews } from './terms';
import { CaretakerReport, Issues, Message, Recordexp } from './upkeep';

const screens: ScreenTable = {
  rentroll: { title: 'Rent roll', menu: 'Collections', screen: Rentroll },
  collect: { title: 'Collect rent', menu: 'Collections', screen: Collect },
  record: { title: 'Record a payment', menu: 'Collections', screen: Record },
  arrears: { title: 'Arrears', menu: 'Collections', screen: Arrears },
  statements: {
    title: 'Tenant statement',
    menu: 'Collections',
    optional: ['tenant_id'],
    screen: Statements,
  },
  generate: { title: 'Generate invoices', menu: 'Collections', screen: Generate },
  invoices: { title: 'Invoices', menu: 'Collections', screen: Invoices },
  latefees: { title: 'Late fees', menu: 'Collections', screen: Latefees },

  tenants: { title: 'Tenants', menu: 'Tenants', screen: Tenants },
  movein: { title: 'Move in', menu: 'Tenants', optional: ['unit_id'], screen: Movein },
  moveout: { title: 'Move out', menu: 'Tenants', screen: Moveout },
  deposits: { title: 'Deposits', menu: 'Tenants', screen: Deposits },
  leases: { title: 'Leases', menu: 'Tenants', screen: Leases },
  reviews: { title: 'Rent reviews', menu: 'Tenants', screen: Reviews },
  message: { title: 'Message', menu: 'Tenants', screen: Message },

  units: { title: 'Units', menu: 'Properties', screen: Units },
  vacant: { title: 'Vacant units', menu: 'Properties', screen: Vacant },
  meters: { title: 'Meter readings', menu: 'Properties', screen: Meters },
  properties: { title: 'Properties', menu: 'Properties', screen: Properties },
  'manage-units': { title: 'Manage units', menu: 'Properties', screen: ManageUnits },
  rates: { title: 'Unit rates', menu: 'Properties', screen: Rates },
  charges: { title: 'Service charges', menu: 'Properties', screen: Charges },

  issues: { title: 'Repairs', menu: 'Repairs', screen: Issues },
  'caretaker-report': { title: 'Report a fault', menu: 'Repairs', screen: CaretakerReport },
  inspections: { title: 'Inspections', menu: 'Repairs', screen: Inspections },

  dashboard: { title: 'Dashboard', menu: 'Money', screen: Dashboard },
  recordexp: { title: 'Expenses', menu: 'Money', screen: Recordexp },
  profit: { title: 'Profit & loss', menu: 'Money', screen: Profit },
  report: { title: 'Owner statement', menu: 'Money', screen: Report },
  occupancy: { title: 'Occupancy', menu: 'Money', screen: Occupancy },
  template: { title: 'Receipt', menu: 'Money', screen: Template },

  ...sampleScreens(SAMPLES, 'landlord'),
};

/** What a business opens that lets houses and does nothing else. */
export const app: VerticalApp = {
  screens,
  darkMode: true,
  start: 'rentroll',
  cta: { label: 'Collect rent', target: 'collect' },
  tabs: [
    { key: 'collect', label: 'Collect' },
    { key: 'rentroll', label: 'Rent roll' },
    { key: 'arrears', label: 'Arrears' },
    { key: 'record', label: 'Record' },
    { key: 'tenants', label: 'Tenants' },
    { key: 'issues', label: 'Repairs' },
    { key: 'deposits', label: 'Deposits' },
  ],
};
