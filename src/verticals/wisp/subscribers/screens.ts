import type { ScreenTable } from '../../../kit';
import { Dashboard } from './dashboard';
import { MessageHistory, SendMessage, Templates } from './messages';
import { PackageChange } from './packages';
import { NewSubscriber, SubscriberDetail, SubscriberList } from './register';

export const screens: ScreenTable = {
  dashboard: { title: 'Dashboard', menu: 'Subscribers', screen: Dashboard },
  subscribers: { title: 'Subscribers', menu: 'Subscribers', screen: SubscriberList },
  subscriber: {
    title: 'Subscriber',
    parent: 'subscribers',
    ids: ['id'],
    screen: SubscriberDetail,
  },
  'package-change': {
    title: 'Change package',
    parent: 'subscriber',
    ids: ['id'],
    screen: PackageChange,
  },
  'new-subscriber': { title: 'New Subscriber', menu: 'Subscribers', screen: NewSubscriber },
  'send-message': { title: 'Send a message', menu: 'Subscribers', screen: SendMessage },
  templates: { title: 'Message templates', menu: 'Subscribers', screen: Templates },
  messages: { title: 'Message history', menu: 'Subscribers', screen: MessageHistory },
};
