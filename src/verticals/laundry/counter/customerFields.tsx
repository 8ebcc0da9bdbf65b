import { StyleSheet, View } from 'react-native';
import { Field, formatDay, type Load, LoadFailure, matches, Rows, useLoad } from '../../../kit';
import { type Customer, laundryListCustomers } from './calls';

interface Who {
  name: string;
  phone: string;
  /** The one who was picked, 0 for somebody new; nobody yet while it is missing. */
  customer_id?: number;
}

export const useRegulars = () => useLoad(laundryListCustomers, {}, { keep: true });

const isCalled = (name: string) => (customer: Customer) =>
  customer.name.toLowerCase() === name.trim().toLowerCase();

/** True when it takes a tap to tell who it is: a regular customer of this name has no such number. */
export const needsPick = ({ name, phone, customer_id }: Who, regulars: Customer[] = []) => {
  const named = customer_id === undefined ? regulars.filter(isCalled(name)) : [];
  // A part of the number is not theirs yet.
  const isTheirs = ({ phone: known = '' }: Customer) =>
    phone.trim() && matches(phone, known) && matches(known, phone);
  return named.length > 0 && !named.some(isTheirs);
};

interface CustomerFieldsProps {
  who: Who;
  edit: (who: Partial<Who>, known?: number) => void;
  regulars: Load<Customer[]>;
}

/** Asks whose it is. A part of the name or number finds a regular customer. */
export function CustomerFields({ who, edit, regulars }: CustomerFieldsProps) {
  const { name, phone, customer_id } = who;
  const known =
    customer_id === undefined ? (regulars.data ?? []).filter(one => isLike(one, who)) : [];
  return (
    <>
      <View style={styles.row}>
        <View style={styles.half}>
          <Field
            label="Customer"
            kind="name"
            hint="Name"
            value={name}
            onChange={name =>
              edit({ name, customer_id: undefined, ...(customer_id && { phone: '' }) })
            }
          />
        </View>
        <View style={styles.half}>
          <Field
            label="Phone"
            kind="phone"
            hint="0700 000 000"
            value={phone}
            onChange={phone => edit({ phone })}
          />
        </View>
      </View>
      {known.length ? (
        <Rows
          label="Is it one of these?"
          rows={[
            ...known.slice(0, 3).map(one => ({
              key: one.id,
              title: one.name,
              lines: [one.phone || `Last here ${formatDay(one.last_visit)}`],
              onPress: () =>
                edit({ name: one.name, phone: one.phone || phone, customer_id: one.id }, one.id),
            })),
            ...(needsPick(who, known)
              ? [{ title: `No, another ${name.trim()}`, onPress: () => edit({ customer_id: 0 }) }]
              : []),
          ]}
        />
      ) : null}
      {regulars.data ? null : <LoadFailure load={regulars} title="Could not load your customers" />}
    </>
  );
}

/** True when the name is theirs, or all that was typed fits; a number may stand in either field. */
function isLike(customer: Customer, who: Who) {
  const { name, phone } = customer;
  if (isCalled(who.name)(customer)) return true;
  // Who left no number yet may give one now.
  const typed = [who.name, phone ? who.phone : ''].filter(text => text.trim().length > 1);
  return typed.length > 0 && typed.every(text => matches(text, name, phone));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
});
