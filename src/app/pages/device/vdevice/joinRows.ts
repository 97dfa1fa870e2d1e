import { sameId } from "#app/base/sameId";
import type { VirtualConfigRow } from "./VirtualConfigRow";
import type { VirtualDeviceStorage } from "./virtualDeviceStorage";

/** The fields that were edited. */
function changesOf(opened: VirtualConfigRow | undefined, edited: VirtualConfigRow): Partial<VirtualConfigRow> {
  const fields = Object.keys({ ...opened, ...edited }) as (keyof VirtualConfigRow)[];
  const changed = fields.filter((field) => !Object.is(opened?.[field], edited[field]));
  return Object.fromEntries(changed.map((field) => [field, edited[field]]));
}

/**
 * What the user made of the list that was `opened`, on top of what others have made of it by `now`: a save replaces all
 * channels, and would delete those that another phone has added meanwhile. Remotes have an id, since two may share a
 * channel, and a save can't bring a deleted one back.
 */
export function joinRows(
  key: VirtualDeviceStorage["key"],
  opened: VirtualConfigRow[],
  edited: VirtualConfigRow[],
  now: VirtualConfigRow[],
): VirtualConfigRow[] {
  const find = (list: VirtualConfigRow[], row: VirtualConfigRow) => list.find((other) => sameId(other[key], row[key]));
  const own = edited.flatMap((row) => {
    const latest = find(now, row);
    const changes = changesOf(find(opened, row) ?? latest, row);
    if (latest) return [{ ...latest, ...changes }];
    // New, or deleted elsewhere: only what was added or edited here is wanted still.
    return key === "channel" && Object.keys(changes).length > 0 ? [row] : [];
  });
  const added = now.filter((row) => !find(opened, row) && !find(edited, row));
  return [...own, ...added];
}
