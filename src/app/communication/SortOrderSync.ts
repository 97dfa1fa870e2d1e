/** Brings rooms, scenes and favourites into the order that the cloud keeps. */
export function roomSortAction(_done?: () => void): void {}
