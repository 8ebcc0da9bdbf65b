import { type ScreenTable, section } from '../../../kit';
import { Dashboard } from './dashboard';
import { MessageHistory, SendMessage, Templates } from './messages';
import { PackageChange } from './packages';
import { NewSubscriber, SubscriberDetail, SubscriberList } from './register';

export const screens: ScreenTable = {
  ...section('Subscribers', 'work', {
    dashboard: { title: 'Dashboard', for: 'business', screen: Dashboard },
    subscribers: { title: 'Subscribers', screen: SubscriberList },
    subscriber: {
      title: 'Subscriber',
      parent: 'subscribers',
      ids: ['id'],
      screen: SubscriberDetail,
    },
    'new-subscriber': { title: 'New Subscriber', screen: NewSubscriber },
    'package-change': {
      title: 'Change package',
      for: 'day',
      parent: 'subscriber',
      ids: ['id'],
      screen: PackageChange,
    },
    'send-message': { title: 'Send a message', for: 'day', screen: SendMessage },
    templates: { title: 'Message templates', for: 'day', screen: Templates },
    messages: { title: 'Message history', for: 'day', screen: MessageHistory },
  }),
};
