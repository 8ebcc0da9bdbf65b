/*
 * Shows guests from three sides: those staying now, those found by a search, and one guest in
 * detail. Rows in the lists lead to the detail screen by passing the guest's id, and that screen
 * loads its own record from it. History and search results share guestRow, so they look and behave
 * the same.
 */
import {
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../../kit';
import { capitals } from '../looks';
import { bnbCurrentGuests, bnbGuestDetail, bnbGuests, type PastGuest } from './calls';

/** Who sleeps here tonight. */
export function CurrentGuestsScreen({ go }: ScreenProps) {
  // The answer holds the count next to the guests, so the list below needs to be told where its
  // rows are.
  const current = useLoad(bnbCurrentGuests);
  return (
    <RecordList
      title="Current Guests"
      line={({ count }) => `${plural(count, 'guest')} staying tonight`}
      load={current}
      rows={({ guests }) => guests}
      empty="No guests currently checked in"
      row={guest => ({
        // One guest may have two rooms.
        key: `${guest.id} ${guest.room}`,
        title: guest.name,
        lines: [`Room ${guest.room} · ${guest.phone || 'No phone'}`],
        right: `${guest.nights_remaining}N left`,
        under: `${guest.checkin_date} → ${guest.checkout_date}`,
        onPress: () => go('bnb-guest-detail', { guestId: guest.id }),
      })}
    />
  );
}

/** Everybody who has ever stayed here. */
export function GuestHistoryScreen({ go }: ScreenProps) {
  // The search goes out with the request, so the list's own search is switched off and this field
  // is placed above it instead.
  const [wanted, search] = useSearch('Search by name or phone...');
  const guests = useLoad(bnbGuests, { search: wanted });
  return (
    <RecordList
      title="Guest History"
      search={false}
      above={search}
      load={guests}
      empty="No guests found"
      row={guest => guestRow(guest, go)}
    />
  );
}

/** The guests that fit, also those who are still to come. */
export function FoundGuests({ wanted, go }: Pick<ScreenProps, 'go'> & { wanted: string }) {
  // Brings no page or search field of its own: the screen that shows it passes in the text, and a
  // new text leads to a new load.
  const guests = useLoad(bnbGuests, { search: wanted });
  return (
    <Loaded load={guests}>
      {list => (
        <Rows label="Guests" empty="No guests found" rows={list.map(one => guestRow(one, go))} />
      )}
    </Loaded>
  );
}

/**
 * A missing total_spent gives no amount at all, whereas 0 is shown as money. This keeps "not told"
 * apart from "spent nothing".
 */
const guestRow = (guest: PastGuest, go: ScreenProps['go']) => ({
  key: guest.id,
  title: guest.name,
  lines: [`${plural(guest.visits, 'visit')} · Last: ${guest.last_visit || 'Never'}`],
  right: guest.total_spent === undefined ? undefined : money(guest.total_spent),
  onPress: () => go('bnb-guest-detail', { guestId: guest.id }),
});

/** One guest: how to reach them, where they slept and what they paid. */
export function GuestDetailScreen({ guestId, me }: ScreenProps & { guestId: number }) {
  const record = useLoad(bnbGuestDetail, { id: guestId });
  // The title has to work before the record is there, so it starts as "Guest". Inside, missing
  // stays or payments count as empty lists, and absent contact details show a dash. Total Spent
  // appears for those with the business right. A payment's date is cut at the first space, so
  // "2027-01-04 10:15" shows as "2027-01-04".
  return (
    <Page title={record.data?.guest?.name || 'Guest'}>
      <Loaded load={record}>
        {({ guest, stays = [], payments = [] }) => (
          <>
            <Lines
              label="Contact"
              lines={[
                { label: 'Phone', value: guest?.phone || '—' },
                { label: 'Email', value: guest?.email || '—' },
                { label: 'ID', value: guest?.id_number || '—' },
                { label: 'Nationality', value: guest?.nationality || '—' },
              ]}
            />
            <StatGrid
              label="Stats"
              stats={[
                { label: 'Visits', value: guest?.visit_count ?? 0 },
                may('business', me) && { label: 'Total Spent', value: money(guest?.total_spent) },
              ]}
            />
            {guest?.preferences ? (
              <Lines lines={[{ label: 'Preferences', value: guest.preferences }]} />
            ) : null}
            <Rows
              label="Stay History"
              empty="No stays recorded"
              rows={stays.map(stay => ({
                key: stay.id,
                title: stay.room,
                lines: [
                  join(`${stay.checkin} → ${stay.checkout}`, stay.nights && `${stay.nights}N`),
                ],
                right: money(stay.total),
                under: capitals(stay.status),
              }))}
            />
            <Rows
              label="Payments"
              empty="No payments"
              rows={payments.map(payment => ({
                key: payment.id,
                title: money(payment.amount),
                lines: [payment.method?.toUpperCase()],
                right: payment.date?.split(' ')[0],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
