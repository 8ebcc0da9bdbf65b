import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import { Image } from 'react-native';
import { isWeb } from '../../../api/settings';
import { Button, ButtonRow, notice, RADIUS } from '../../../kit';

/** As wide or high as a parent's phone shows it. A camera's own picture is too big for a poor network. */
const LONGEST = 1280;

async function shrink(uri: string): Promise<string> {
  const image = new window.Image();
  image.src = uri;
  await image.decode();
  const scale = Math.min(1, LONGEST / Math.max(image.width, image.height));
  const canvas = document.createElement('canvas');
  canvas.width = image.width * scale;
  canvas.height = image.height * scale;
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.7).split(',')[1] ?? '';
}

/** Takes a picture or chooses one. Gives it in Base64, or nothing when the person thinks better of it. */
async function pick(launch: typeof launchCameraAsync) {
  const { canceled, assets } = await launch({
    mediaTypes: ['images'],
    base64: !isWeb,
    quality: 0.3,
  });
  const [picture] = canceled ? [] : assets;
  return picture && (isWeb ? shrink(picture.uri) : (picture.base64 ?? undefined));
}

interface PictureProps {
  /** In Base64. */
  value: string;
  onChange: (picture: string) => void;
}

/** The picture that will be sent, and the ways to get one. */
export function Picture({ value, onChange }: PictureProps) {
  const choose = async (launch: typeof launchCameraAsync) => {
    try {
      const picture = await pick(launch);
      if (picture) onChange(picture);
    } catch {
      notice('Error', 'This picture can not be read. Choose another one.');
    }
  };
  const take = async () => {
    const { granted } = await requestCameraPermissionsAsync();
    if (granted) choose(launchCameraAsync);
    else notice('Camera', 'This app may not use the camera. Allow it in the phone’s settings.');
  };
  return (
    <>
      {value ? (
        <Image
          accessibilityLabel="The picture"
          source={{ uri: `data:image/jpeg;base64,${value}` }}
          resizeMode="contain"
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
