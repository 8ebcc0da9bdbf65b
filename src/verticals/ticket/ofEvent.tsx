import { type ComponentType, useState } from 'react';
import { RecordList, type ScreenProps, useLoad } from '../../kit';
import { type Status, ticketEvent, ticketEvents } from './calls';
import { dateOf } from './looks';

export interface EventProps extends ScreenProps {
  eventId: number;
}

/** What an event is called, above figures that don't say it. */
export const useEventName = (event_id: number) =>
  useLoad(ticketEvent, { event_id }).data?.event?.name;

/**
 * A screen about one event. Opened from the menu, it takes the only event that it can be about, or asks
 * which one.
 */
export const ofEvent = (key: string, Screen: ComponentType<EventProps>, ...statuses: Status[]) =>
  function OfEvent({ eventId, ...props }: ScreenProps & { eventId?: number }) {
    const [status, ...others] = statuses;
    // Another event may begin while people queue for this one.
    const [only, setOnly] = useState<number>();
    const id = eventId || only;
    const events = useLoad(
      ticketEvents,
      id ? null : { status: others.length ? undefined : status },
    );
    const fits = (events.data?.events ?? []).filter(
      event => !others.length || statuses.includes(event.status),
    );
    if (id) return <Screen {...props} eventId={id} />;
    if (fits.length === 1) setOnly(fits[0]?.id);
    return (
      <RecordList
        title="Select Event"
        load={events}
        rows={() => fits}
        empty={
          status
            ? [
                `No event is ${statuses.join(' or ')}`,
                'An event is started on its own page, under Events.',
              ]
            : 'No events yet'
        }
        row={event => ({
          key: event.id,
          title: event.name,
          lines: [[event.venue, dateOf(event.date_start)].filter(Boolean).join(' | ')],
          onPress: () => props.goInstead(key, { eventId: event.id }),
        })}
      />
    );
  };
