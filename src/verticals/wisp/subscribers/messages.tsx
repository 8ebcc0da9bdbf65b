/*
 * Sends messages to subscribers, keeps reusable templates and shows what was sent. The first two
 * screens put their own form above the same `TemplateList`, which draws the saved texts from the
 * load it is given. The history is a separate list with its totals on top.
 */
import type { ReactNode } from 'react';
import {
  choicesOf,
  EntryForm,
  FormCard,
  formatNumber,
  join,
  type Load,
  Loaded,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../../kit';
import {
  CHANNELS,
  type TemplateEntry,
  wispMessageSend,
  wispMessages,
  wispSubscribers,
  wispTemplateSave,
  wispTemplates,
} from './calls';

/**
 * Shared by both forms, so they offer the same channels. Inside each `entry` the name `channel`
 * means the typed value, not this field.
 */
const channel = { label: 'Channel', options: CHANNELS, stays: true } as const;

/** Writes to one subscriber. The texts that are kept stand below, for reference. */
export function SendMessageScreen() {
  // The form needs this list for its choices and waits for it inside `Loaded`, while the templates
  // load separately. In `entry`, the default for `channel` turns a missing value into the string
  // that the call's type demands.
  const subscribers = useLoad(wispSubscribers, {});
  return (
    <TemplateList
      title="Send a message"
      load={useLoad(wispTemplates)}
      empty="No templates saved. Type the message above."
    >
      <Loaded load={subscribers}>
        {all => (
          <EntryForm
            title="New"
            fields={{
              subscriber_id: {
                label: 'Subscriber',
                options: choicesOf(all, ({ phone }) => phone),
                hint: 'Search by name or phone...',
                need: 'Choose a subscriber',
              },
              channel,
              body: { label: 'Message', need: 'Write the message' },
            }}
            call={wispMessageSend}
            entry={({ channel = '', ...typed }) => ({ ...typed, channel })}
            button="Send"
            busyLabel="Saving…"
            refused="Failed"
            done={() => ['Done.']}
          />
        )}
      </Loaded>
    </TemplateList>
  );
}

export function TemplatesScreen() {
  const templates = useLoad(wispTemplates);
  return (
    <TemplateList title="Message templates" load={templates} empty="No templates yet.">
      <EntryForm
        title="New"
        fields={{
          name: { label: 'Template name', need: 'Name the template' },
          channel,
          body: { label: 'Message body', need: 'Write the message' },
        }}
        call={wispTemplateSave}
        entry={({ channel = '', ...typed }) => ({ ...typed, channel })}
        button="Save template"
        busyLabel="Saving…"
        refused="Failed"
        done={() => ['Done.']}
      />
    </TemplateList>
  );
}

interface TemplateListProps {
  title: string;
  load: Load<{ templates: (TemplateEntry & { id: number })[] }>;
  empty: string;
  /** The form above the list. */
  children: ReactNode;
}

/**
 * The screens above can use this constant before its declaration because they run only after the
 * module has been evaluated. All templates share the one heading "Recent", whatever their age.
 */
const TemplateList = ({ title, load, empty, children }: TemplateListProps) => (
  <RecordList
    title={title}
    above={<FormCard>{children}</FormCard>}
    load={load}
    rows={answer => answer.templates}
    empty={empty}
    section={() => 'Recent'}
    row={({ id, name, channel, body }) => ({ key: id, title: name, lines: [channel, body] })}
  />
);

export const MessageHistoryScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Message history"
    load={useLoad(wispMessages)}
    rows={answer => answer.messages}
    empty="No messages sent yet."
    head={({ total, delivered }) => (
      <StatGrid
        stats={[
          { label: 'Sent', value: formatNumber(total) },
          { label: 'Delivered', value: formatNumber(delivered), tone: 'good' },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [join(one.sent_date, one.channel, one.direction), one.body],
      // Opens the subscriber, so it needs `subscriber_id`; `one.id` is the message's own id and
      // serves as the row key.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);
