let isKept = false;
export const isStaying = () => isKept;

/** Does what may lead to another screen, and stays on this one where that is wanted. */
export function stayFor(isWanted: boolean, what: () => unknown) {
  isKept = isWanted;
  try {
    what();
  } finally {
    isKept = false;
  }
}
