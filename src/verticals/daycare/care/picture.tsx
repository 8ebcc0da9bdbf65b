import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  getPendingResultAsync,
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { useEffect } from 'react';
import { session } from '../../../api/client';
import { K_PICTURE_OF, readKey, writeKey } from '../../../api/keyStore';
import { Button, ButtonRow, formatTime, notice, Picture, RADIUS } from '../../../kit';

/** As wide or high as a parent's phone shows it. A camera's own picture is too big for a poor network. */
const LONGEST = 1280;

/** The picture in Base64. */
async function shrink({ uri, width, height }: ImagePickerAsset) {
  const picture = ImageManipulator.manipulate(uri);
  if (Math.max(width, height) > LONGEST)
    picture.resize(width > height ? { width: LONGEST } : { height: LONGEST });
  const shrunk = await picture.renderAsync();
  const { base64 } = await shrunk.saveAsync({
    base64: true,
    compress: 0.7,
    format: SaveFormat.JPEG,
  });
  return base64;
}

interface PicturePickerProps {
  /** The child's id. */
  child: number;
  /** In Base64. */
  value: string;
  /** With what to call it by, which tells it from the next one. */
  onChange: (picture: string, name: string) => void;
}

/** The picture that will be sent, and the ways to get one. */
export function PicturePicker({ child, value, onChange }: PicturePickerProps) {
  const whose = `${session.tenant} ${child}`;
  const choose = async (launch: typeof launchCameraAsync | typeof getPendingResultAsync) => {
    writeKey(K_PICTURE_OF, whose);
    try {
      const result = await launch({ mediaTypes: ['images'] });
      const [asset] = (result && 'assets' in result && result.assets) || [];
      const picture = asset && (await shrink(asset));
      if (picture) onChange(picture, `photo ${formatTime(Date.now())}`);
    } catch {
      notice('Error', 'This picture can not be read. Choose another one.');
    }
  };
  // While the camera is open, Android may close the app. The picture waits for the form of the same child.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is there once
  useEffect(() => {
    readKey(K_PICTURE_OF).then(last => {
      if (last === whose) choose(getPendingResultAsync);
    });
  }, []);
  const take = async () => {
    const { granted } = await requestCameraPermissionsAsync();
    if (granted) choose(launchCameraAsync);
    else notice('Camera', 'This app may not use the camera. Allow it in the phone’s settings.');
  };
  return (
    <>
      {value ? (
        <Picture
          label="The picture"
          uri={`data:image/jpeg;base64,${value}`}
          style={{ width: '100%', height: 260, borderRadius: RADIUS.xl }}
        />
      ) : null}
      <ButtonRow>
        <Button secondary label="Take photo" onPress={take} />
        <Button
          secondary
          label="Choose from gallery"
          onPress={() => choose(launchImageLibraryAsync)}
        />
      </ButtonRow>
    </>
  );
}
