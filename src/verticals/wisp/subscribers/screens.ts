import { type ScreenTable, section } from '../../../kit';
import { Dashboard } from './dashboard';
import { MessageHistory, SendMessage, Templates } from './messages';
import { PackageChange } from './packages';
import { NewSubscriber, SubscriberDetail, SubscriberList } from './register';

export const screens: ScreenTable = {
  ...section('Subscribers', undefined, {
    dashboard: { title: 'Dashboard', screen: Dashboard },
    subscribers: { title: 'Subscribers', screen: SubscriberList },
    'new-subscriber': { title: 'New Subscriber', screen: NewSubscriber },
    'send-message': { title: 'Send a message', screen: SendMessage },
    templates: { title: 'Message templates', screen: Templates },
    messages: { title: 'Message history', screen: MessageHistory },
  }),
  subscriber: { title: 'Subscriber', parent: 'subscribers', ids: ['id'], screen: SubscriberDetail },
  'package-change': {
    title: 'Change package',
    parent: 'subscriber',
    ids: ['id'],
    screen: PackageChange,
  },
};
