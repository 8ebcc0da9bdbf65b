import { useState } from 'react';
import { Button, Field, type ScreenProps, said, Tip, useDraft, useSave } from '../../../kit';
import { daycarePhotoUpload } from './calls';
import { PicturePicker } from './picture';
import { consentPill, ForChild, NoConsent, PickChild } from './today';

export const DaycarePhotosScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Photos"
    line="Select a child to share a photo"
    pill={({ consent_photo }) => consentPill(consent_photo)}
    onPick={({ id }) => go('daycare-photo', { child: id })}
  />
);

/** Sends a picture of one child to the parents of that child. */
export function DaycarePhotoForm({ child: id, back }: ScreenProps & { child: number }) {
  const [photo_base64, setPhoto] = useState('');
  const { entry, bind } = useDraft({ caption: '' });
  const save = useSave(daycarePhotoUpload, {
    done: () => {
      said('Photo sent to parent!');
      back();
    },
  });
  return (
    <ForChild id={id} title={name => `Photo for ${name}`}>
      {({ name, consent_photo }) =>
        consent_photo ? (
          <>
            <Tip title="Photo consent granted" />
            <PicturePicker child={id} value={photo_base64} onChange={setPhoto} />
            <Field label="Caption" hint="What is the child doing?" {...bind('caption')} />
            <Button
              label="Send to parent"
              busyLabel="Sending..."
              {...save.button(photo_base64 && { child_id: id, photo_base64, ...entry })}
            />
          </>
        ) : (
          <NoConsent
            title="Photo consent not given"
            body={`The parent of ${name} has not granted photo consent. Photos cannot be taken or shared.`}
          />
        )
      }
    </ForChild>
  );
}
