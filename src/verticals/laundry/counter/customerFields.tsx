import { StyleSheet, View } from 'react-native';
import { Field, LoadFailure, matches, Rows, useLoad } from '../../../kit';
import { type Customer, laundryListCustomers } from './calls';

interface Who {
  name: string;
  phone: string;
}

/** Asks whose it is. A part of the name or number finds a regular customer. */
export function CustomerFields({ who, edit }: { who: Who; edit: (who: Partial<Who>) => void }) {
  const customers = useLoad(laundryListCustomers, {}, { keep: true });
  const known = (customers.data ?? []).filter(customer => isLike(customer, who));
  const chosen = known.some(({ name, phone = '' }) => name === who.name && phone === who.phone);
  return (
    <>
      <View style={styles.row}>
        <View style={styles.half}>
          <Field
            label="Customer"
            kind="name"
            hint="Name"
            value={who.name}
            onChange={name => edit(chosen ? { name, phone: '' } : { name })}
          />
        </View>
        <View style={styles.half}>
          <Field
            label="Phone"
            kind="phone"
            hint="0700 000 000"
            value={who.phone}
            onChange={phone => edit({ phone })}
          />
        </View>
      </View>
      {known.length && !chosen ? (
        <Rows
          label="Is it one of these?"
          rows={known.slice(0, 3).map(({ id, name, phone = '' }) => ({
            key: id,
            title: name,
            lines: [phone],
            onPress: () => edit({ name, phone }),
          }))}
        />
      ) : null}
      {customers.data ? null : (
        <LoadFailure load={customers} title="Could not load your customers" />
      )}
    </>
  );
}

/** True when all that was typed fits this customer; a number may stand in either field. */
function isLike({ name, phone }: Customer, who: Who) {
  const typed = [who.name, who.phone].filter(text => text.trim().length > 1);
  return typed.length > 0 && typed.every(text => matches(text, name, phone));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
});
