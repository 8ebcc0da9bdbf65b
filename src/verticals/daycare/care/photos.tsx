/*
 * Picks a child and sends a picture of it to its parents. The photo screen checks the consent
 * first and shows the form only where it was given. The form itself knows nothing of consent: it
 * gathers picture and caption, hands them to the call it was given, and reports back, so whoever
 * uses it elsewhere has to check beforehand.
 */
import type { Call } from '../../../api/call';
import { Button, Field, type ScreenProps, said, Tip, useDraft, useSave } from '../../../kit';
import { daycarePhotoUpload, type Photo } from './calls';
import { PicturePicker } from './picture';
import { consentPill, ForChild, NoConsent, PickChild } from './today';

export const PhotosScreen = ({ go }: ScreenProps) => (
  <PickChild
    title="Photos"
    line="Select a child to share a photo"
    pill={({ consent_photo }) => consentPill(consent_photo)}
    onPick={({ id }) => go('daycare-photo', { child: id })}
  />
);

export const PhotoFormScreen = ({ child: id, back }: ScreenProps & { child: number }) => (
  <ForChild id={id} title={name => `Photo for ${name}`}>
    {({ name, consent_photo }) =>
      consent_photo ? (
        <>
          <Tip title="Photo consent granted" />
          <PhotoForm
            child={id}
            caption={{ label: 'Caption', hint: 'What is the child doing?' }}
            call={daycarePhotoUpload}
            button="Send to parent"
            told="Photo sent to parent!"
            onDone={back}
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

/**
 * The form does not read the answer, so A may be anything, and any call that takes a Photo fits.
 */
interface PhotoFormProps<A> {
  child: number;
  caption: { label: string; hint: string; note?: string };
  call: Call<Photo, A>;
  button: string;
  told: string;
  onDone: () => void;
}

/** Sends a picture of one child to the parents of that child. */
export function PhotoForm<A>({ child, caption, call, button, told, onDone }: PhotoFormProps<A>) {
  // Without a picture the button gets no entry, so pressing it uploads nothing. The caption may
  // stay empty.
  const { entry, bind, form } = useDraft({ photo_base64: '', caption: '' }, child);
  const save = useSave(call, {
    form,
    refused: 'Upload failed',
    done: () => {
      said(told);
      onDone();
    },
  });
  return (
    <>
      <PicturePicker child={child} {...bind('photo_base64')} />
      <Field {...caption} {...bind('caption')} />
      <Button
        label={button}
        busyLabel="Sending..."
        {...save.button(entry.photo_base64 && { child_id: child, ...entry })}
      />
    </>
  );
}
