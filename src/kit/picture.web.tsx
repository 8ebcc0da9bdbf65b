import type { CSSProperties } from 'react';
import type { PictureProps } from './picture';

/** Every browser does this by itself. */
export const Picture = ({ label, uri, style }: PictureProps) => (
  <img alt={label} src={uri} style={{ objectFit: 'contain', ...(style as CSSProperties) }} />
);
