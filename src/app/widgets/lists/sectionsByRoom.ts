import { groupBy } from "#app/base/groupBy";
import type { Id } from "#app/base/records";
import { type FilterableItem, roomKey } from "./meetFilterConditions";

/** A room with items. If it has no id, it contains the items without a room. */
export interface ChooserRoom {
  roomId?: Id;
  roomName?: string;
}

export interface ChooserSection<T> {
  /** Must stay the same when the list changes, so that a collapsed section stays collapsed. */
  key: string;
  /** The heading. If omitted, there is only the list. */
  roomName?: string;
  data: T[];
}

/** Groups items by room and keeps the order of both. Omits rooms without items, and items without a room in `rooms`. */
export function sectionsByRoom<T extends FilterableItem>(
  rooms: Iterable<ChooserRoom>,
  items: Iterable<T>,
): ChooserSection<T>[] {
  const byRoom = groupBy(items, ({ roomId }) => roomKey(roomId));
  return Array.from(rooms, ({ roomId, roomName = "" }) => {
    const key = roomKey(roomId);
    return { key, roomName, data: byRoom.get(key) ?? [] };
  }).filter(({ data }) => data.length > 0);
}
