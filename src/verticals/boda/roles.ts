/** Only the owner sees who is behind, and what the fleet earns. */
export const OWNERS = ['owner', 'manager'];

/** Who runs the day records it. A rider sees his own day and nothing else. */
export const DESK = [...OWNERS, 'supervisor'];
