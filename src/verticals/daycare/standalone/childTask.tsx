/*
 * Gives the screens for photos, incidents, medication and supplies the same course: list today's
 * children, open a form for the one tapped, send one call. ChildTask does the listing and the
 * search, and each screen hands in its texts and a function that builds the form. The chosen child
 * and onClose travel through that function, so the form knows whom it is about and how to close.
 */
import type { ReactNode } from 'react';
import { EntryForm, Note, RecordList, useLoad } from '../../../kit';
import { daycareAttendanceToday, type ExpectedChild } from '../calls';
import { severities } from '../care/incident';
import { PhotoForm } from '../care/photos';
import { roomOf, useDoorSearch } from '../looks';
import {
  daycareStandaloneIncident,
  daycareStandaloneMedication,
  daycareStandalonePhoto,
  daycareStandaloneSupply,
} from './calls';

/**
 * Without line the list says 'Select child', and without everybody it keeps to children who are on
 * site.
 */
interface ChildTaskProps {
  title: string;
  line?: string;
  /** Says on the row what a tap opens. */
  label: string;
  /** Also for children who are not here. */
  everybody?: boolean;
  /**
   * Runs for the child that was tapped. The form it returns has to be given onClose, as its own
   * means of closing.
   */
  form: (child: ExpectedChild, onClose: () => void) => ReactNode;
}

/** Something is written down for one of today's children: pick the child, fill the form. */
function ChildTask({ title, line = 'Select child', label, everybody, form }: ChildTaskProps) {
  // rows filters this answer: unless everybody is set, a child stays only if its status is
  // 'on_site'. If children is absent, the optional chaining gives undefined where a plain call
  // would throw.
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  return (
    <RecordList
      title={title}
      line={line}
      load={today}
      rows={({ children }) => children?.filter(({ status }) => everybody || status === 'on_site')}
      search={search}
      row={child => ({ key: child.id, title: child.name, lines: [roomOf(child)] })}
      openLabel={label}
      open={form}
    />
  );
}

/**
 * Nothing here looks at the photo consent; the note under the caption just tells the carer that
 * the server may refuse. PhotoForm takes the bare id and not an entry function, and gets onClose
 * as its onDone.
 */
export const PhotosScreen = () => (
  <ChildTask
    title="Photos"
    line="Select child to upload photo"
    label="Photo"
    form={({ id, name }, onClose) => (
      <PhotoForm
        child={id}
        caption={{
          label: 'Caption (optional)',
          hint: 'What are they doing?',
          note: 'Photo consent is checked server-side. If consent is not granted, the upload will be rejected.',
        }}
        call={daycareStandalonePhoto}
        button="Upload photo"
        told={`Photo uploaded for ${name}`}
        onDone={onClose}
      />
    )}
  />
);

/**
 * The fields do not hold the child, so entry adds it to what was typed: child 7 with a fall gives
 * child_id 7, incident_type 'fall' and the rest. The typed values are spread last, so a field
 * named child_id would replace the chosen child. Type and description are required, severity
 * starts at 'low', and first aid has no such demand.
 */
export const IncidentsScreen = () => (
  <ChildTask
    title="Incidents"
    label="Incident"
    form={({ id, name }, onClose) => (
      <EntryForm
        id={id}
        fields={{
          incident_type: {
            label: 'Type',
            options: ['bump', 'bite', 'fall', 'scratch', 'illness', 'other'],
            need: 'Choose the type',
          },
          severity: {
            label: 'Severity',
            options: severities('low', 'medium', 'high'),
            start: 'low',
          },
          description: {
            label: 'What happened',
            kind: 'note',
            hint: 'Describe the incident...',
            need: 'Say what happened',
          },
          first_aid_given: { label: 'First aid given', hint: 'Ice pack, plaster, etc.' },
        }}
        call={daycareStandaloneIncident}
        entry={typed => ({ child_id: id, ...typed })}
        button="Record incident"
        tells
        refused="Failed"
        done={() => [`Incident recorded for ${name}`]}
        onClose={onClose}
      />
    )}
  />
);

/**
 * Only the medication's name is required; dose and notes carry no need text. The consent note goes
 * in as the form's content, so the carer can read it before sending. As with incidents, entry adds
 * the child's id.
 */
export const MedicationScreen = () => (
  <ChildTask
    title="Medication"
    label="Medication"
    form={({ id, name }, onClose) => (
      <EntryForm
        id={id}
        fields={{
          medication_name: {
            label: 'Medication name',
            hint: 'e.g. Paracetamol',
            need: 'Enter the medication',
          },
          dose: { label: 'Dose', hint: 'e.g. 5ml' },
          notes: { label: 'Notes', hint: 'Any notes...' },
        }}
        call={daycareStandaloneMedication}
        entry={typed => ({ child_id: id, ...typed })}
        button="Record medication"
        tells
        refused="Failed"
        done={() => [`Medication recorded for ${name}`]}
        onClose={onClose}
      >
        <Note>
          Medication consent is checked server-side. If consent is not granted, this will be
          rejected.
        </Note>
      </EntryForm>
    )}
  />
);

/**
 * everybody is set here and on none of the other three screens, so a request can also be made for
 * a child who is absent or has gone home. Just the kind of supply is required.
 */
export const SuppliesScreen = () => (
  <ChildTask
    title="Supplies"
    label="Request"
    everybody
    form={({ id, name }, onClose) => (
      <EntryForm
        id={id}
        fields={{
          supply_type: {
            label: 'What do they need?',
            options: ['nappies', 'wipes', 'formula', 'clothes', 'blanket', 'other'],
            need: 'Choose what they need',
          },
          notes: { label: 'Notes', hint: 'Details...' },
        }}
        call={daycareStandaloneSupply}
        entry={typed => ({ child_id: id, ...typed })}
        button="Send request to parent"
        tells
        refused="Failed"
        done={() => [`Supply request sent for ${name}`]}
        onClose={onClose}
      />
    )}
  />
);
