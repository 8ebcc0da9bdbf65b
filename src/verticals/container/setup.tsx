/*
 * Sets up the business: its container types, profile and rules, and a view of how far the set-up
 * has come. Each screen loads what is stored and, where it can be edited, passes it as the record
 * of an EntryForm. Types are saved with their own call, while the profile and the rules both go
 * through containerSettings with save set to true. The profile sends just what changed, the rules
 * whatever the form gives.
 */
import { useState } from 'react';
import {
  Bars,
  EntryForm,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../kit';
import {
  type ContainerType,
  containerMe,
  containerRules,
  containerSaveType,
  containerSettings,
  containerSetup,
  containerTypes,
  type Profile,
} from './calls';

/** What is lent, and what it costs. */
export function TypesScreen({ me }: ScreenProps) {
  const types = useLoad(containerTypes);
  // The right is read from the save call itself, so the screen and the call go by one rule. It
  // governs the add button, the word 'Edit' and whether a row opens.
  const canChange = may(containerSaveType.for, me);
  // Serves both adding and editing. The close function comes first because the add button has no
  // type to give; without one, type_id is sent as 0 for a new record. An amount or count left
  // blank is saved as 0.
  const form = (onClose: () => void, type?: ContainerType) => (
    <EntryForm
      title={type ? 'Edit Type' : 'New Type'}
      record={type}
      fields={{
        name: { label: 'Name *', hint: 'e.g. 20L Jerrycan', need: 'Name is required' },
        deposit_value: { label: 'Deposit Value (KES)', kind: 'amount', hint: '250', ifEmpty: 0 },
        replacement_cost: {
          label: 'Replacement Cost (KES)',
          kind: 'amount',
          hint: '350',
          ifEmpty: 0,
        },
        owned_total: { label: 'Total Owned', kind: 'whole', hint: '300', ifEmpty: 0 },
      }}
      call={containerSaveType}
      entry={typed => ({ type_id: type?.id ?? 0, ...typed })}
      button="Save"
      refused="Could not save"
      onClose={onClose}
    />
  );
  // Someone who may not change types still sees the list, but open then gives false instead of a
  // form.
  return (
    <RecordList
      title="Container Types"
      line="Configure the types of containers your business tracks"
      add={canChange && { label: '+ Add Type', form }}
      load={types}
      row={({ id, name, deposit_value, replacement_cost, owned_total }) => ({
        key: id,
        title: name,
        lines: [
          join(
            `Deposit ${money(deposit_value)}`,
            `Replace ${money(replacement_cost)}`,
            `Owned ${owned_total}`,
          ),
        ],
        right: canChange ? 'Edit' : undefined,
      })}
      open={(type, close) => canChange && form(close, type)}
      empty={[
        'No container types configured yet.',
        'Tap "+ Add Type" to create your first container type.',
      ]}
    />
  );
}

export function BusinessProfileScreen() {
  // Supplies the owner's name and the business, but not the phone, which is kept in state beside
  // it.
  const me = useLoad(containerMe);
  // The record does not tell the phone: what was saved stays in view.
  const [owner_phone, setPhone] = useState('');
  return (
    <Page title="Business Profile" line="Your container tracking business details">
      <Loaded load={me}>
        {({ name = '', business }) => {
          // The keys must match the form's field names, because the filter on saving looks up each
          // typed value here by its field. Missing values become empty text, so a field left blank
          // compares as equal and is not sent.
          const stored: Record<string, string> = {
            business_name: business?.name ?? '',
            owner_name: name,
            owner_phone,
            city: business?.city ?? '',
          };
          // Changing just the city from 'Nairobi' to 'Kisumu' sends save and city, and nothing
          // else. A field that was cleared does differ from what is stored, so it goes out as
          // empty text.
          return (
            <EntryForm
              record={stored}
              fields={{
                business_name: {
                  label: 'Business Name *',
                  shared: true,
                  hint: 'e.g. Mto Safi Refills',
                  need: 'Business name is required',
                },
                owner_name: { label: 'Owner Name', kind: 'name', hint: 'e.g. Jane Achieng' },
                owner_phone: {
                  label: 'Owner Phone',
                  shared: true,
                  kind: 'phone',
                  hint: '+254 7XX XXX XXX',
                },
                city: { label: 'City / Location', shared: true, hint: 'e.g. Kawangware, Nairobi' },
              }}
              call={containerSettings}
              // What nobody touched stays as the server has it.
              entry={typed => ({
                save: true,
                ...Object.fromEntries(
                  Object.entries(typed).filter(([field, text]) => text !== stored[field]),
                ),
              })}
              button="Save Profile"
              done={(_, entry: Partial<Profile>) => {
                // An unchanged phone was filtered out of the entry, so it is undefined here and
                // the number already in view is kept. A phone cleared on purpose arrives as empty
                // text, which ?? lets through.
                setPhone(entry.owner_phone ?? owner_phone);
                return ['Saved', 'Business profile updated'];
              }}
            />
          );
        }}
      </Loaded>
    </Page>
  );
}

export function BusinessRulesScreen() {
  // Reading and saving use different calls: the rules are loaded here and written back through
  // containerSettings.
  const rules = useLoad(containerRules, {});
  // A blank number goes back to its default, 30 days or hour 18. For the customer's maximum that
  // default is 0, which means no limit, so clearing the field lifts the limit.
  return (
    <Page title="Business Rules">
      <Loaded load={rules}>
        {stored => (
          <EntryForm
            record={stored}
            fields={{
              allow_credit_issue: {
                label: 'Allow credit issues',
                kind: 'toggle',
                note: 'Handlers can issue containers on credit',
              },
              max_containers_per_customer: {
                label: 'Max containers per customer (0 = unlimited)',
                kind: 'whole',
                start: 0,
                ifEmpty: 0,
              },
              aging_threshold_days: {
                label: 'Aging threshold (days)',
                kind: 'whole',
                start: 30,
                ifEmpty: 30,
              },
              day_rollover_hour: {
                label: 'Day rollover hour (24h)',
                kind: 'whole',
                start: 18,
                ifEmpty: 18,
              },
            }}
            call={containerSettings}
            entry={typed => ({ save: true, ...typed })}
            button="Save Rules"
            done={() => ['Saved', 'Business rules updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** How far a new business has come. */
export function SetupProgressScreen() {
  // The percentage comes with the answer and is not counted from the steps. If either is missing,
  // the bar shows 0 and the list is empty.
  const setup = useLoad(containerSetup);
  return (
    <Page title="Setup Progress">
      <Loaded load={setup}>
        {({ progress_pct = 0, steps = [] }) => (
          <>
            <Bars bars={[{ label: `${progress_pct}% complete`, value: '', share: progress_pct }]} />
            <Rows
              rows={steps.map(({ key, label, done }) => ({
                key,
                lead: done ? '✓' : '○',
                title: label,
                struck: done,
                tint: done ? 'good' : undefined,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
