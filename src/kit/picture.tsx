import { Image, type ImageStyle } from 'react-native';

export interface PictureProps {
  label: string;
  /** Its address, or itself as a `data:` address. */
  uri: string;
  style: ImageStyle;
}

/** A picture as a whole, as big as its place allows. */
export const Picture = ({ label, uri, style }: PictureProps) => (
  <Image aria-label={label} source={{ uri }} resizeMode="contain" style={style} />
);
