/*
 * Describes the courier business to the kit: its screens, its entry point and the shortcuts into
 * them, and beside it a second app of a single screen.
 */
import type { VerticalApp } from '../../kit';
import { screens } from './screens';
import { TodayScreen } from './today';

export const app: VerticalApp = {
  screens,
  start: 'courier',
  cta: { label: 'Record parcel', target: 'courier-record' },
  search: { label: 'Search a parcel or tracking number', target: 'courier-board' },
  tabs: [
    { key: 'courier-record', label: 'Record' },
    { key: 'courier-board', label: 'Board' },
    { key: 'courier-money', label: 'Money' },
    { key: 'courier-cod-recon', label: 'COD' },
  ],
  roleNote:
    'A rider sees his own deliveries and his own COD. Only the owner sees the reconciliation.',
};

/** What a demo link opens: today's parcels alone. */
export const standalone: VerticalApp = {
  start: 'today',
  staff: false,
  screens: {
    today: {
      title: "Today's parcels",
      menu: 'Parcels',
      for: 'work',
      // Rendered without props, so TodayScreen gets no `go` towards screens that this app does not
      // have.
      screen: () => <TodayScreen />,
    },
  },
};
