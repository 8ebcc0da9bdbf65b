/** Staff issue and take back. Only the owner sees what is still out there. */
export const OWNERS = ['owner', 'manager'];
export const DESK = [...OWNERS, 'supervisor'];
