import { type ScreenTable, section } from '../../kit';
import { EquipmentCorporateScreen } from './customers/corporate';
import { EquipmentCustomersScreen } from './customers/customers';
import { EquipmentMessageScreen } from './customers/message';
import { EquipmentProfileScreen } from './customers/profile';
import { EquipmentQuotesScreen } from './customers/quotes';
import { EquipmentZonesScreen } from './customers/zones';
import { EquipmentAvailabilityScreen, EquipmentHoldScreen } from './hire/availability';
import { EquipmentReturnScreen } from './hire/back';
import { EquipmentBookScreen } from './hire/book';
import { EquipmentCrewScreen, EquipmentMyLoadsScreen, EquipmentMyPayScreen } from './hire/crew';
import { EquipmentDispatchScreen } from './hire/dispatch';
import { EquipmentItemsOutScreen, EquipmentOverdueScreen } from './hire/out';
import { EquipmentDashboardScreen } from './hire/today';
import { EquipmentExpenseScreen } from './money/expenses';
import {
  EquipmentAccountingScreen,
  EquipmentProfitScreen,
  EquipmentTakingsScreen,
} from './money/reports';
import { EquipmentDamageScreen, EquipmentSettleScreen } from './money/settle';
import { EquipmentDepositScreen, EquipmentPaymentScreen } from './money/take';
import { EquipmentItemsScreen, EquipmentWriteOffScreen } from './stock/items';
import { EquipmentKitsScreen } from './stock/kits';
import { EquipmentMaintenanceScreen } from './stock/maintenance';
import { EquipmentRatesScreen } from './stock/rates';
import { EquipmentSubhireScreen } from './stock/subhire';
import { EquipmentUtilisationScreen } from './stock/utilisation';

export const screens: ScreenTable = {
  ...section('Bookings', 'work', {
    equipment: { title: 'Today', screen: EquipmentDashboardScreen },
    'equipment-book': { title: 'Book out', screen: EquipmentBookScreen },
    'equipment-availability': { title: 'Availability', screen: EquipmentAvailabilityScreen },
    'equipment-holds': { title: 'Provisional holds', screen: EquipmentHoldScreen },
    'equipment-quotes': { title: 'Quotes', screen: EquipmentQuotesScreen },
  }),
  ...section('Out and back', 'work', {
    'equipment-dispatch': { title: 'Dispatch', screen: EquipmentDispatchScreen },
    'equipment-return': { title: 'Return & count', screen: EquipmentReturnScreen },
    'equipment-out': { title: 'Items out', screen: EquipmentItemsOutScreen },
    'equipment-overdue': { title: 'Overdue', screen: EquipmentOverdueScreen },
    'equipment-crew': { title: 'Crew', for: 'day', screen: EquipmentCrewScreen },
    'equipment-my-loads': { title: 'My loads', screen: EquipmentMyLoadsScreen },
    'equipment-my-pay': { title: 'My days & pay', screen: EquipmentMyPayScreen },
  }),
  ...section('Money', 'business', {
    'equipment-deposits': { title: 'Take deposit', for: 'day', screen: EquipmentDepositScreen },
    'equipment-payments': {
      title: 'Outstanding payments',
      for: 'day',
      screen: EquipmentPaymentScreen,
    },
    'equipment-damage': { title: 'Damage charges', screen: EquipmentDamageScreen },
    'equipment-settle': { title: 'Settle deposits', screen: EquipmentSettleScreen },
    'equipment-takings': { title: 'Daily takings', for: 'day', screen: EquipmentTakingsScreen },
    'equipment-expenses': { title: 'Expenses', screen: EquipmentExpenseScreen },
    'equipment-accounting': { title: 'Accounting', screen: EquipmentAccountingScreen },
    'equipment-profit': { title: 'Profit & loss', screen: EquipmentProfitScreen },
  }),
  ...section('Customers', 'work', {
    'equipment-customers': { title: 'Customers', screen: EquipmentCustomersScreen },
    'equipment-message': { title: 'Send message', screen: EquipmentMessageScreen },
    'equipment-corporate': {
      title: 'Corporate accounts',
      for: 'business',
      screen: EquipmentCorporateScreen,
    },
  }),
  ...section('Stock', 'business', {
    'equipment-items': { title: 'Items', screen: EquipmentItemsScreen },
    'equipment-kits': { title: 'Kits', screen: EquipmentKitsScreen },
    'equipment-maintenance': {
      title: 'Maintenance',
      for: 'day',
      screen: EquipmentMaintenanceScreen,
    },
    'equipment-subhire': { title: 'Sub-hire', for: 'day', screen: EquipmentSubhireScreen },
    'equipment-writeoff': { title: 'Write off', screen: EquipmentWriteOffScreen },
    'equipment-utilisation': { title: 'Utilisation', screen: EquipmentUtilisationScreen },
  }),
  ...section('Set-up', 'business', {
    'equipment-rates': { title: 'Seasonal rates', screen: EquipmentRatesScreen },
    'equipment-zones': { title: 'Delivery zones', screen: EquipmentZonesScreen },
    'equipment-profile': { title: 'Business profile', screen: EquipmentProfileScreen },
  }),
};
