/*
 * Asks for a business in two ways and hands the one found to `onChoose`. By name, the typed text
 * becomes a slug that is checked while the person types; by phone, a lookup runs on request and
 * may find none, one or several. Both ways end in the same callback, but only the phone search
 * passes a number along. Switching between the two unmounts the other form, so what was typed
 * there is gone.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { settings } from '../../api/settings';
import { type BusinessChoice, checkBusiness, listBusinesses } from '../../api/signIn';
import {
  Button,
  Choices,
  Field,
  FONT,
  LoadFailure,
  Rows,
  Tip,
  useLoad,
  usePause,
  useTheme,
} from '../../kit';
import type { SignInProps } from './way';

interface FindBusinessProps {
  /** The name to begin with, from a link. */
  start?: string;
  /**
   * Runs a request with an abort signal; its result tells whether the request went through.
   */
  run: SignInProps['run'];
  busy: boolean;
  /**
   * The number comes along from the phone search only, so that the sign-in can begin with it.
   */
  onChoose: (business: BusinessChoice, phone?: string) => Promise<unknown>;
}

/** A business's name as it stands in its address: "Blue Sky Wash!" is blueskywash. */
export const slugOf = (name: string) => name.toLowerCase().replace(/[^a-z0-9]/g, '');

/** Finds the business that this phone is for, by its name or by a person's number. */
export function FindBusiness(props: FindBusinessProps) {
  const theme = useTheme();
  const [by, setBy] = useState('name');
  return (
    <>
      <View style={styles.head}>
        <Text role="heading" style={[styles.title, { color: theme.ink }]}>
          Which business is this phone for?
        </Text>
        <Text style={{ color: theme.dim }}>Find it by name or by your phone number.</Text>
      </View>
      <Choices
        quiet
        label="Find it by"
        value={by}
        onChange={setBy}
        options={[
          { value: 'name', label: 'Business name' },
          { value: 'phone', label: 'Phone number' },
        ]}
      />
      {by === 'name' ? <ByName {...props} /> : <ByPhone {...props} />}
    </>
  );
}

function ByName({ start = '', busy, onChoose }: FindBusinessProps) {
  // `start` only fills the field at first; a later change of it does not overwrite what is typed.
  const [name, setName] = useState(start);
  const slug = slugOf(name);
  // May lag behind `slug` while somebody types, which is why the two are compared below.
  const asked = usePause(slug);
  // Under three characters there is no query: "ab" gives null, "abc" gives { subdomain: 'abc' }.
  const check = useLoad(checkBusiness, asked.length < 3 ? null : { subdomain: asked });

  // An answer counts only for the name that is on the screen now.
  const answer = asked === slug ? check.data : undefined;
  // Carries the `db` of the answer along, so whoever receives the choice need not ask for it
  // again.
  const found = answer?.exists ? { slug, db: answer.db } : undefined;
  return (
    <>
      <Field
        label="Business name"
        kind="login"
        hint="janewash"
        after={`.${settings.webDomain}`}
        value={name}
        onChange={setName}
        note={check.waiting ? 'Looking for it...' : ' '}
        onSubmit={() => found && onChoose(found)}
      />
      <LoadFailure load={check} title="The name could not be checked" />
      {found ? <Tip title={`✓ ${slug}`} body="Business found" /> : null}
      {answer && !found && slug.length > 3 ? (
        <Tip
          tone="warn"
          title="No business with that name"
          body="Check the welcome message, or try searching by phone number instead."
        />
      ) : null}
      <Button
        label={found ? 'That’s my business' : 'Type your business name'}
        disabled={!found || busy}
        onPress={() => found && onChoose(found)}
      />
    </>
  );
}

function ByPhone({ run, busy, onChoose }: FindBusinessProps) {
  const [phone, setPhone] = useState('');
  const [found, setFound] = useState<BusinessChoice[]>();
  const number = phone.trim();

  const find = async () => {
    // The keyboard can submit an empty field too, though the button is disabled then.
    if (!number) return;
    // Filled from inside `run`, whose own result only says whether the lookup went through.
    let businesses: BusinessChoice[] = [];
    const answered = await run(async signal => {
      businesses = await listBusinesses({ phone: number }, signal);
    }, 'Lookup failed');
    const [only, ...more] = businesses;
    // A single match is chosen without asking. None or several go to `found`: [] shows the
    // warning, two or more show the list. After a failed lookup `found` stays as it was, so a
    // failure never reads as "no business". `onChoose` waits until the lookup's `run` has ended,
    // because it may start one of its own.
    if (only && !more.length) await onChoose(only, number);
    else if (answered) setFound(businesses);
  };

  return (
    <>
      <Field
        label="Phone number"
        kind="phone"
        hint="0700 000 000"
        value={phone}
        onChange={text => {
          setPhone(text);
          // The old matches belong to the old number; keeping them would offer them together with
          // the new one.
          setFound(undefined);
        }}
        note="We will look up which business this phone number belongs to."
        onSubmit={find}
      />
      <Button
        label="Find my business"
        disabled={!number}
        busy={busy}
        busyLabel="Looking..."
        onPress={find}
      />
      {found?.length ? (
        <Rows
          label="This phone is on more than one business:"
          rows={found.map(business => ({
            key: business.slug ?? business.name,
            title: business.name ?? business.slug ?? '',
            lines: [business.slug || business.trade],
            onPress: () => onChoose(business, number),
          }))}
        />
      ) : found ? (
        <Tip
          tone="warn"
          title="No business found for this phone number."
          body="Check the number, or try the business name tab instead."
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  head: { gap: 4 },
  title: { fontSize: FONT['2xl'], fontWeight: '800' },
});
