/*
 * Serves two desk jobs that change at a tap: selling a day pass and handing out lockers. The pass
 * form sits above the list of passes and sends only an entry that is complete. The locker grid
 * picks its action from the locker's status: a free one opens a sheet with a member search, an
 * assigned one is released at once. Sending is tracked by locker id, so one slow answer does not
 * block the other tiles.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  FONT,
  FormCard,
  join,
  Loaded,
  Page,
  type PillLook,
  Pressable,
  RADIUS,
  RecordList,
  SectionLabel,
  Sheet,
  said,
  tw,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { COUNTER_METHODS } from '../looks';
import { Legend, MemberSearch } from '../reach';
import {
  gymDaypass,
  gymDaypasses,
  gymLockerAssign,
  gymLockerRelease,
  gymLockers,
  type Locker,
} from './calls';

/** Not grouped: it reads as it was typed. */
const shillings = (amount: number) => `KSh ${amount}`;

/** One day for a guest who is no member. */
export function DaypassScreen() {
  const passes = useLoad(gymDaypasses);
  // typed is used only behind isReadable, both for the figure on the button and for what is sent.
  const { fields, typed, isReadable, form } = useFields({
    name: { label: 'Guest name', kind: 'name' },
    phone: { label: 'Phone (optional)', kind: 'phone' },
    amount: { label: 'Amount (KSh)', kind: 'amount', start: 300, big: true, ifEmpty: 0 },
    payment_method: { label: 'Paid by', options: COUNTER_METHODS, start: 'cash' },
  });
  const save = useSave(gymDaypass, {
    form,
    refused: 'Could not issue the pass',
    done: ({ name, amount, payment_method }) => {
      said(join(name, shillings(amount), payment_method));
    },
  });
  // The button gets an entry only when the fields can be read, a name is there and the amount is
  // above 0. While they can not be read its label shows KSh 0.
  return (
    <RecordList
      title="Day pass"
      above={
        <FormCard>
          <SectionLabel>Issue day pass</SectionLabel>
          {fields}
          <Button
            label={`Issue pass · ${shillings(isReadable ? typed.amount : 0)}`}
            {...save.button(isReadable && typed.name && typed.amount > 0 && typed)}
          />
        </FormCard>
      }
      load={passes}
      rows={answer => answer.passes}
      section={() => 'Today'}
      row={({ id, name, phone, payment_method, amount }) => ({
        key: id,
        title: name,
        lines: [join(phone || 'No phone', payment_method)],
        right: shillings(amount),
      })}
    />
  );
}

/**
 * The tiles append two hex digits of opacity to these inks, so each must be a six-digit hex
 * colour: #10B981 becomes #10B98118 for the ground and #10B98140 for the border. A named tone such
 * as good would not work here.
 */
const STATES: Record<string, PillLook> = {
  available: { text: 'Available', ink: '#10B981' },
  assigned: { text: 'Assigned', ink: tw.blue500 },
  out_of_service: { text: 'OOS', ink: tw.gray400 },
};

/** Every locker at a glance: a free one is given at a tap, a taken one is freed. */
export function LockersScreen() {
  const lockers = useLoad(gymLockers);
  const { lockers: all = [] } = lockers.data ?? {};
  // The locker whose sheet is open; undefined means that no sheet is shown.
  const [giving, give] = useState<Locker>();
  const release = useSave(gymLockerRelease, {
    refused: 'Could not release the locker',
    done: (_, { locker_id }) => {
      // Only the id was sent, so the number and the last holder's name are looked up in the loaded
      // list.
      const one = all.find(({ id }) => id === locker_id);
      said(`Locker ${one?.number} is free`, one?.member_name && `${one.member_name} had it`);
    },
  });
  const assign = useSave(gymLockerAssign, {
    refused: 'Could not assign the locker',
    // Closes the sheet only if it still belongs to the locker just assigned. If the desk has
    // opened the sheet of locker 7 while the answer for locker 5 was on its way, that one stays
    // open.
    done: (_, { locker_id }) => give(now => (now?.id === locker_id ? undefined : now)),
  });
  return (
    <Page
      title="Lockers"
      line={
        lockers.data && `${all.filter(({ status }) => status === 'available').length} available`
      }
    >
      <Loaded load={lockers}>
        {() => (
          <View style={styles.grid}>
            {all.map(locker => {
              const { id, number, status, member_name } = locker;
              // A status that is not in the table gets a grey tile without text instead of an
              // error.
              const { ink = tw.gray400, text = '' } = STATES[status] ?? {};
              // Looks the action up by status. Only available and assigned have one; for anything
              // else tap is undefined, which disables the tile and makes it show its status text.
              const tap = {
                available: () => give(locker),
                assigned: () => release.send({ locker_id: id }, id),
              }[status];
              // The second line shows the holder if there is one, nothing on a free locker, and
              // the status text on a tile without an action.
              return (
                <Pressable
                  key={id}
                  role="button"
                  aria-label={join(`Locker ${number}`, member_name ?? status)}
                  disabled={!tap || release.sending(id)}
                  onPress={tap}
                  style={[styles.tile, { backgroundColor: `${ink}18`, borderColor: `${ink}40` }]}
                >
                  <Text style={[styles.number, { color: ink }]}>{number}</Text>
                  <Text numberOfLines={1} style={[styles.holder, { color: ink }]}>
                    {member_name ?? (tap ? '' : text)}
                  </Text>
                </Pressable>
              );
            })}
          </View>
        )}
      </Loaded>
      <Legend of={Object.values(STATES)} />
      {giving ? (
        <Sheet title={`Assign locker ${giving.number}`} onClose={() => give(undefined)}>
          <MemberSearch
            busy={assign.sending(giving.id)}
            onPick={member_id => assign.send({ locker_id: giving.id, member_id }, giving.id)}
          />
        </Sheet>
      ) : null}
    </Page>
  );
}

/**
 * At 31% three tiles fill a row: on a grid 320 wide they take 298 and the two gaps 16, which makes
 * 314. A fourth does not fit and wraps.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: {
    width: '31%',
    minHeight: 84,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: RADIUS.xl,
    padding: 6,
  },
  number: { fontSize: FONT['2xl'], fontWeight: '800' },
  holder: { fontSize: FONT.xs },
});
