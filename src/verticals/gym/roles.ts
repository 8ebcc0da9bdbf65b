/** Who sees what the gym earns, and sets its prices and rules. */
export const OWNERS = ['owner', 'manager'];
