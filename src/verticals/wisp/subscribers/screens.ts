/*
 * Builds the route table for the subscriber screens, all under one 'Subscribers' section. The keys
 * are the names that screens pass to go and goInstead, so renaming one means changing those calls
 * too.
 */
import { type ScreenTable, section } from '../../../kit';
import { DashboardScreen } from './dashboard';
import { MessageHistoryScreen, SendMessageScreen, TemplatesScreen } from './messages';
import { PackageChangeScreen } from './packages';
import { NewSubscriberScreen, SubscriberDetailScreen, SubscriberListScreen } from './register';

/**
 * An entry with ids is opened with those parameters: 'subscriber' and 'package-change' both need
 * an id, and parent chains them back to 'subscribers'.
 */
export const screens: ScreenTable = {
  ...section('Subscribers', 'work', {
    dashboard: { title: 'Dashboard', screen: DashboardScreen },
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
      parent: 'subscriber',
      ids: ['id'],
      screen: PackageChangeScreen,
    },
    'send-message': { title: 'Send a message', screen: SendMessageScreen },
    templates: { title: 'Message templates', screen: TemplatesScreen },
    messages: { title: 'Message history', screen: MessageHistoryScreen },
  }),
};
