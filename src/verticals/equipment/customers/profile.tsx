import { Button, Loaded, notice, Page, said, useFields, useLoad, useSave } from '../../../kit';
import { equipmentProfile, equipmentProfileSave } from './calls';

/** What the yard is called and whom to ring. */
export function EquipmentProfileScreen() {
  const profile = useLoad(equipmentProfile);
  const { fields, typed, missing } = useFields(
    {
      business_name: {
        label: 'Business Name *',
        shared: true,
        need: 'Business name is required',
        hint: 'e.g. Tamasha Hire',
      },
      owner_name: { label: 'Owner Name', kind: 'name', hint: 'e.g. Wanjiku Kamau' },
      owner_phone: { label: 'Phone', shared: true, kind: 'phone', hint: 'e.g. 0700 000 000' },
      city: { label: 'City', shared: true, hint: 'e.g. Thika' },
    },
    profile.data,
  );
  const save = useSave(equipmentProfileSave, {
    refused: 'Save failed',
    done: () => said('Saved', 'Profile updated successfully'),
  });
  const submit = () => (missing ? notice('Error', missing) : save.send(typed));
  return (
    <Page
      title="Business Profile"
      footer={profile.data && <Button label="Save" busy={save.sending()} onPress={submit} />}
    >
      <Loaded load={profile}>{() => fields}</Loaded>
    </Page>
  );
}
