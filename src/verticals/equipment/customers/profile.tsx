import {
  Button,
  Field,
  Loaded,
  notice,
  Page,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { equipmentProfile, equipmentProfileSave } from './calls';

/** What the yard is called and whom to ring. */
export function EquipmentProfileScreen() {
  const profile = useLoad(equipmentProfile);
  const stored = profile.data;
  const { entry, bind } = useDraft({
    business_name: stored?.business_name ?? '',
    owner_name: stored?.owner_name ?? '',
    owner_phone: stored?.owner_phone ?? '',
    city: stored?.city ?? '',
  });
  const save = useSave(equipmentProfileSave, {
    refused: 'Save failed',
    done: () => said('Saved', 'Profile updated successfully'),
  });
  const submit = () => {
    const business_name = entry.business_name.trim();
    if (!business_name) return notice('Error', 'Business name is required');
    save.send({
      business_name,
      owner_name: entry.owner_name.trim(),
      owner_phone: entry.owner_phone.trim(),
      city: entry.city.trim(),
    });
  };
  return (
    <Page
      title="Business Profile"
      footer={stored ? <Button label="Save" busy={save.sending()} onPress={submit} /> : null}
    >
      <Loaded load={profile}>
        {() => (
          <>
            <Field label="Business Name *" hint="e.g. Tamasha Hire" {...bind('business_name')} />
            <Field
              label="Owner Name"
              kind="name"
              hint="e.g. Wanjiku Kamau"
              {...bind('owner_name')}
            />
            <Field label="Phone" kind="phone" hint="e.g. 0700 000 000" {...bind('owner_phone')} />
            <Field label="City" hint="e.g. Thika" {...bind('city')} />
          </>
        )}
      </Loaded>
    </Page>
  );
}
