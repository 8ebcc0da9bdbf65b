/*
 * Edits what members see of the business. The screen loads the profile and hands it to a form,
 * which flattens it into a draft of simple values and builds the full record again when saving.
 * Comparing the draft with the stored values decides whether there is anything to save and whether
 * the success message may show. Categories load separately within the form, so the other fields
 * can be used before they arrive.
 */
import { useState } from 'react';
import {
  Button,
  Choices,
  ErrorLine,
  Field,
  Loaded,
  Note,
  notice,
  Page,
  Rows,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { communityCategories, communityProfile, communityProfileSave, type Profile } from './calls';
import { WhenReady } from './whenReady';

/** What members see of the business when they browse. */
export function ProfileScreen({ go }: ScreenProps) {
  const profile = useLoad(communityProfile);
  return (
    <Page
      title="Business profile"
      line="This is what members see when they browse merchants on Lusiva."
    >
      <Loaded load={profile}>
        {({ profile: record = {} }) => <ProfileForm profile={record} />}
      </Loaded>
      <Button secondary label="Verification and listing" onPress={() => go('v1m-verification')} />
    </Page>
  );
}

interface ProfileFormProps {
  profile: Partial<Profile>;
}

function ProfileForm({ profile }: ProfileFormProps) {
  const categories = useLoad(communityCategories);
  // The profile in the shape of the form, worked out anew on each render. It is both the starting
  // point of the draft and what the draft is compared with, so a new field has to be added here to
  // be noticed as a change. The category is reduced to its id, and the online flag becomes one of
  // two choices.
  const stored = {
    name: profile.name ?? '',
    category: profile.category?.id,
    place: profile.is_online_only ? 'online' : 'shop',
    address: profile.address_text || '',
    hours: profile.hours || '',
    phone: profile.phone || '',
    about: profile.about ?? '',
  };
  const { entry, bind, form } = useDraft(stored);
  // Each outcome replaces the whole object, so a success clears an old error and a failure clears
  // an old success.
  const [result, setResult] = useState<{ saved?: boolean; wrong?: string }>({});
  const save = useSave(communityProfileSave, {
    form,
    untilRead: true,
    done: () => setResult({ saved: true }),
    failed: ({ message }) => setResult({ wrong: message }),
  });
  // Compares the serialised text, so the order of the keys counts as well as their values. The
  // save button is disabled while this holds, and the success message shows only while it holds,
  // so typing again takes the message away.
  const untouched = JSON.stringify(entry) === JSON.stringify(stored);
  const online = entry.place === 'online';
  // Nobody types what would not be kept.
  const keepsAbout = profile.about !== undefined;

  // Text is trimmed on the way out, not while it is typed. Going online sends the stored address
  // instead of the hidden field's draft, so an unfinished edit there is dropped and the old
  // address is kept. The email has no field and is passed back as it came. The category is sent as
  // a whole record, found by its id among the loaded ones.
  const submit = () =>
    save.send({
      name: entry.name.trim(),
      phone: entry.phone.trim(),
      email: profile.email || undefined,
      address_text: online ? stored.address : entry.address.trim(),
      hours: entry.hours.trim(),
      is_online_only: online,
      category: categories.data?.categories?.find(one => one.id === entry.category),
      about: keepsAbout ? entry.about.trim() : undefined,
    });

  return (
    <>
      <Field label="Business name" kind="name" hint="Mama Njeri Kitchen" {...bind('name')} />
      <WhenReady load={categories} label="Category">
        {({ categories: list = [] }) => (
          <Choices
            label="Category"
            options={list.map(({ id, name, icon }) => ({ value: id, label: `${icon} ${name}` }))}
            {...bind('category')}
          />
        )}
      </WhenReady>
      <Note>
        Category is how members browse, and how Pelivox works out afterwards which kinds of business
        actually generated redemptions.
      </Note>
      <Choices
        label="Where are you?"
        options={[
          { value: 'shop', label: 'A physical shop' },
          { value: 'online', label: 'Online only' },
        ]}
        {...bind('place')}
      />
      {online ? null : (
        <Field label="Address" hint="Naivasha Road, Kawangware" {...bind('address')} />
      )}
      <Field label="Opening hours" hint="Daily 7:00–21:00" {...bind('hours')} />
      <Field label="Phone" kind="phone" hint="+254 700 000 000" {...bind('phone')} />
      {keepsAbout ? (
        <Field
          label="About this business"
          kind="note"
          hint="Home-style Kenyan meals cooked fresh through the day."
          {...bind('about')}
        />
      ) : null}
      <Photos count={profile.photo_count} />
      <ErrorLine>{result.wrong}</ErrorLine>
      {result.saved && untouched ? <Tip title="Profile saved." /> : null}
      <Button
        label="Save profile"
        busyLabel="Saving…"
        disabled={untouched}
        busy={save.sending()}
        onPress={submit}
      />
    </>
  );
}

/**
 * A count of 0 and a missing count both show the reminder that a photo is needed.
 */
const Photos = ({ count }: { count?: number }) => (
  <Rows
    rows={[
      {
        title: 'Photos',
        lines: [count ? `${count} uploaded` : 'At least one is needed before members can see you.'],
        actions: [
          {
            label: 'Add photo',
            onPress: () =>
              notice(
                'Photos',
                'Uploading is part of connecting the merchant API — the endpoint takes them today.',
              ),
          },
        ],
      },
    ]}
  />
);
