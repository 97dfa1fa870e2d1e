import { sameId } from "#app/base/sameId";
import type { VirtualConfigRow } from "./VirtualConfigRow";
import type { VirtualDeviceStorage } from "./virtualDeviceStorage";

/** Returns the fields that were edited. */
function changesOf(opened: VirtualConfigRow | undefined, edited: VirtualConfigRow): Partial<VirtualConfigRow> {
  const fields = Object.keys({ ...opened, ...edited }) as (keyof VirtualConfigRow)[];
  const changed = fields.filter((field) => !Object.is(opened?.[field], edited[field]));
  return Object.fromEntries(changed.map((field) => [field, edited[field]]));
}

/**
 * Applies the user's changes of the list `opened` to the current list `now`. A save replaces all channels, and would
 * delete those that another phone has added in the meantime. Remotes are identified by their id, because two may share
 * a channel, and a save can't restore a deleted one.
 */
export function mergeRowChanges(
  key: VirtualDeviceStorage["key"],
  opened: VirtualConfigRow[],
  edited: VirtualConfigRow[],
  now: VirtualConfigRow[],
): VirtualConfigRow[] {
  const find = (list: VirtualConfigRow[], row: VirtualConfigRow) => list.find((other) => sameId(other[key], row[key]));
  const merged = edited.flatMap((row) => {
    const latest = find(now, row);
    const changes = changesOf(find(opened, row) ?? latest, row);
    if (latest) return [{ ...latest, ...changes }];
    // A row that isn't stored is new or was deleted on another phone: keep it only if it was added or edited here.
    return key === "channel" && Object.keys(changes).length > 0 ? [row] : [];
  });
  const added = now.filter((row) => !find(opened, row) && !find(edited, row));
  return [...merged, ...added];
}
