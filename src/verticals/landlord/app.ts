import { type ScreenTable, section, type VerticalApp } from '../../kit';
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
import { LandlordDashboardScreen, LandlordUnitsScreen } from './together';
import { CaretakerReport, Issues, Message, Recordexp } from './upkeep';

const screens: ScreenTable = {
  ...section('Collections', 'day', {
    rentroll: { title: 'Rent roll', for: 'business', screen: Rentroll },
    collect: { title: 'Collect rent', for: 'work', screen: Collect },
    record: { title: 'Record a payment', screen: Record },
    arrears: { title: 'Arrears', screen: Arrears },
    statements: { title: 'Tenant statement', optional: ['tenant_id'], screen: Statements },
    generate: { title: 'Generate invoices', for: 'business', screen: Generate },
    invoices: { title: 'Invoices', for: 'business', screen: Invoices },
    latefees: { title: 'Late fees', for: 'business', screen: Latefees },
  }),
  ...section('Tenants', 'day', {
    tenants: { title: 'Tenants', screen: Tenants },
    movein: { title: 'Move in', optional: ['unit_id'], screen: Movein },
    moveout: { title: 'Move out', screen: Moveout },
    deposits: { title: 'Deposits', screen: Deposits },
    leases: { title: 'Leases', for: 'business', screen: Leases },
    reviews: { title: 'Rent reviews', for: 'business', screen: Reviews },
    message: { title: 'Message', screen: Message },
  }),
  ...section('Properties', 'business', {
    units: { title: 'Units', screen: Units },
    vacant: { title: 'Vacant units', screen: Vacant },
    meters: { title: 'Meter readings', for: 'work', screen: Meters },
    properties: { title: 'Properties', screen: Properties },
    'manage-units': { title: 'Manage units', screen: ManageUnits },
    rates: { title: 'Unit rates', screen: Rates },
    charges: { title: 'Service charges', screen: Charges },
  }),
  ...section('Repairs', 'work', {
    issues: { title: 'Repairs', screen: Issues },
    'caretaker-report': { title: 'Report a fault', screen: CaretakerReport },
    inspections: { title: 'Inspections', screen: Inspections },
  }),
  ...section('Money', 'business', {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    recordexp: { title: 'Record an expense', screen: Recordexp },
    profit: { title: 'Profit & loss', screen: Profit },
    report: { title: 'Owner statement', screen: Report },
    occupancy: { title: 'Occupancy', screen: Occupancy },
    template: { title: 'Receipt', screen: Template },
  }),
  ...sampleScreens(SAMPLES),
};

export const app: VerticalApp = {
  screens,
  together: section('Landlord', 'work', {
    landlord: { title: 'Rent', screen: LandlordDashboardScreen },
    'landlord-units': {
      title: 'Units',
      menu: false,
      parent: 'landlord',
      for: 'business',
      screen: LandlordUnitsScreen,
    },
  }),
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
