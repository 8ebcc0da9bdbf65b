let isKept = false;
export const isKeptStill = () => isKept;

/** Does what may lead to another screen, and stays on this one where that is wanted. */
export function keepStill(isWanted: boolean, what: () => unknown) {
  isKept = isWanted;
  try {
    what();
  } finally {
    isKept = false;
  }
}
