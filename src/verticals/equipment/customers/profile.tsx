/*
 * Loads the business profile and edits it in place. The form is built in the callback that
 * receives the loaded record, so its fields have that record to begin with. Only the business name
 * carries `need`, and the result goes out through `equipmentProfileSave`.
 */
import { EntryForm, Loaded, Page, useLoad } from '../../../kit';
import { equipmentProfile, equipmentProfileSave } from './calls';

/** What the yard is called and whom to ring. */
export function ProfileScreen() {
  // Reading and saving are separate requests that share the `Profile` shape, in which each field
  // is optional.
  const profile = useLoad(equipmentProfile);
  return (
    <Page title="Business Profile">
      <Loaded load={profile}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              business_name: {
                label: 'Business Name *',
                shared: true,
                need: 'Business name is required',
                hint: 'e.g. Tamasha Hire',
              },
              owner_name: { label: 'Owner Name', kind: 'name', hint: 'e.g. Wanjiku Kamau' },
              owner_phone: {
                label: 'Phone',
                shared: true,
                kind: 'phone',
                hint: 'e.g. 0700 000 000',
              },
              city: { label: 'City', shared: true, hint: 'e.g. Thika' },
            }}
            call={equipmentProfileSave}
            button="Save"
            refused="Save failed"
            done={() => ['Saved', 'Profile updated successfully']}
          />
        )}
      </Loaded>
    </Page>
  );
}
