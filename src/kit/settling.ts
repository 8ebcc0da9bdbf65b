/**
 * A list that was read again after a write may have put another row's button under the finger. For a
 * moment the buttons in rows take no press, so that a double one never reaches the next customer.
 */
export const settling = { ms: 500 };

let movedAt = 0;

export const listMoved = () => {
  movedAt = Date.now();
};

export const isSettling = () => Date.now() - movedAt < settling.ms;
