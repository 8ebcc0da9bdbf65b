import { isWeb } from '../api/settings';

/** In a browser the space bar presses buttons only; this lets it choose and tick as well. */
export const spacePresses = (press: () => void) =>
  isWeb
    ? {
        onKeyDown: (event: { key: string; preventDefault: () => void }) => {
          if (event.key !== ' ') return;
          event.preventDefault();
          press();
        },
      }
    : undefined;
