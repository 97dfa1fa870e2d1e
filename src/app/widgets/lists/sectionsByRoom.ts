import { groupBy } from "#app/base/groupBy";
import type { Id } from "#app/base/records";
import { type ChooserItem, roomKey } from "./meetFilterConditions";

/** A room among those that hold the items; one without an id holds the items without a room. */
export interface ChooserRoom {
  roomId?: Id;
  roomName?: string;
}

export interface ChooserSection<T> {
  /** Stays the same when the list is made anew: by it a closed section stays closed. */
  key: string;
  /** The heading; without it there is only the list. */
  roomName?: string;
  data: T[];
}

/** The items under their rooms, both in the order given. Rooms without items are left out, as are items without a room here. */
export function sectionsByRoom<T extends ChooserItem>(
  rooms: Iterable<ChooserRoom>,
  items: Iterable<T>,
): ChooserSection<T>[] {
  const byRoom = groupBy(items, ({ roomId }) => roomKey(roomId));
  return Array.from(rooms, ({ roomId, roomName = "" }) => {
    const key = roomKey(roomId);
    return { key, roomName, data: byRoom.get(key) ?? [] };
  }).filter(({ data }) => data.length > 0);
}
