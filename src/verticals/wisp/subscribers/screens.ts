import { type ScreenTable, section } from '../../../kit';
import { DashboardScreen } from './dashboard';
import { MessageHistoryScreen, SendMessageScreen, TemplatesScreen } from './messages';
import { PackageChangeScreen } from './packages';
import { NewSubscriberScreen, SubscriberDetailScreen, SubscriberListScreen } from './register';

export const screens: ScreenTable = {
  ...section('Subscribers', 'work', {
    dashboard: { title: 'Dashboard', for: 'day', screen: DashboardScreen },
    subscribers: { title: 'Subscribers', screen: SubscriberListScreen },
    subscriber: {
      title: 'Subscriber',
      parent: 'subscribers',
      ids: ['id'],
      screen: SubscriberDetailScreen,
    },
    'new-subscriber': { title: 'New Subscriber', screen: NewSubscriberScreen },
    'package-change': {
      title: 'Change package',
      for: 'day',
      parent: 'subscriber',
      ids: ['id'],
      screen: PackageChangeScreen,
    },
    'send-message': { title: 'Send a message', for: 'day', screen: SendMessageScreen },
    templates: { title: 'Message templates', for: 'day', screen: TemplatesScreen },
    messages: { title: 'Message history', for: 'day', screen: MessageHistoryScreen },
  }),
};
