import { groupBy } from "#app/base/groupBy";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { itemKey, type SceneListItem } from "./editorItem";

/** The parts of a draft that are merged separately. All fields that aren't named here are a part each. */
export interface MergeRules<Field extends string = string> {
  /** Groups of fields that only make sense together: each group is one part. */
  linked?: readonly (readonly Field[])[];
  /** Lists of devices or zones that are independent of each other: each device or zone is a part. */
  itemLists?: readonly Field[];
  /** Lists of entries without an id, such as timers: each entry is a part. */
  entryLists?: readonly Field[];
}

export interface DraftChanges<Draft> {
  /**
   * Returns the newest version with the changes of this phone. If two phones have changed the same part, the later save
   * wins. `toStored` is for drafts that refer to devices, whose state changes all the time: only their stored form can be
   * compared.
   */
  merge(edited: Draft, newest: Draft, toStored?: (draft: Draft) => unknown): Draft;
  /** Call this when a draft is sent: if the reply gets lost, the newest version may already contain its changes. */
  markSent(edited: Draft): void;
}

/**
 * Returns the same string for the same content. The order in lists doesn't matter, because the steps of a linkage are
 * numbered. The cloud returns `null` for some missing fields.
 */
function contentOf(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(contentOf).sort()}]`;
  if (!isRecord(value)) return JSON.stringify(value);
  // An action without a delay is stored with 0 or without the field.
  const fields = Object.entries({ ...value, delay: value["delay"] || undefined });
  const present = fields.filter(([, content]) => content !== undefined && content !== null);
  return `{${present.map(([field, content]) => `${field}:${contentOf(content)}`).sort()}}`;
}

/**
 * Returns the keys of entries without an id. The key is the entry's index in the list as it was opened, also if the entry
 * was changed since: editors change entries in place and add new ones at the end.
 */
function entryKeys(opened: readonly unknown[], entries: readonly unknown[]): string[] {
  const unmatched = new Map(Array.from(opened, (entry, index) => [index, contentOf(entry)]));
  const match = (isSame: (index: number) => boolean) => {
    const found = [...unmatched.keys()].find(isSame);
    if (found !== undefined) unmatched.delete(found);
    return found;
  };
  const contents = entries.map(contentOf);
  const unchanged = contents.map((content) => match((index) => unmatched.get(index) === content));
  let previous = -1;
  return contents.map((content, place) => {
    const index = unchanged[place] ?? match((other) => other > previous);
    previous = index ?? previous;
    return index === undefined ? content : String(index);
  });
}

/** Returns the parts of a draft. The name of a part is the same in all versions. */
function split(
  draft: Fields,
  fields: readonly string[],
  { linked = [], itemLists = [], entryLists = [] }: MergeRules,
  opened: Fields = {},
) {
  const parts = new Map<string, Fields>();
  for (const field of fields) {
    if (itemLists.includes(field) || entryLists.includes(field)) {
      const list: SceneListItem[] = draft[field];
      const keys = itemLists.includes(field) ? list.map(itemKey) : entryKeys(opened[field] ?? [], list);
      for (const [key, indexes] of groupBy(list.keys(), (index) => keys[index])) {
        parts.set(`${field} ${key}`, { [field]: indexes.map((index) => list[index]) });
      }
    } else {
      const part = linked.find((group) => group.includes(field)) ?? [field];
      parts.set(String(part), Object.fromEntries(part.map((name) => [name, draft[name]])));
    }
  }
  return parts;
}

/** Returns a draft that contains only these parts. */
function join(parts: readonly Fields[], { itemLists = [], entryLists = [] }: MergeRules): Fields {
  const lists = [...itemLists, ...entryLists].map((list) => [list, parts.flatMap((part) => part[list] ?? [])]);
  return Object.assign({}, ...parts, Object.fromEntries(lists));
}

/**
 * For an editor: tracks what its user changes, so that a save keeps what other phones have saved since the draft was
 * opened. `opened` is `undefined` for a new record.
 */
export function trackChanges<Draft extends object>(
  opened: Draft | undefined,
  { linked = [], itemLists, entryLists }: MergeRules<keyof Draft & string>,
): DraftChanges<Draft> {
  // The draft as it was opened, then as it was sent each time.
  const earlier = opened ? [opened] : [];
  return {
    merge(edited, newest, toStored = (draft) => draft) {
      const contentOfList = (list: keyof Draft, draft?: Draft) =>
        contentOf(toStored({ ...edited, [list]: draft?.[list] ?? [] }));
      // Only lists that another phone has changed are split: the others are saved in the order of this phone.
      const toSplit = (lists: readonly (keyof Draft & string)[] = []) =>
        lists.filter((list) => contentOfList(list, newest) !== contentOfList(list, opened));
      const rules = { linked, itemLists: toSplit(itemLists), entryLists: toSplit(entryLists) };
      const partsOf = (draft: Draft) => split(draft, Object.keys(edited), rules, opened);
      // Without the other devices and zones, because comparing all of them for each one would be slow.
      const contentOfPart = (part: Fields = {}) => contentOf(toStored({ ...edited, ...join([part], rules) }));
      const editedParts = partsOf(edited);
      const earlierParts = earlier.map(partsOf);
      const merged = partsOf(newest);
      for (const name of new Set([editedParts, ...earlierParts].flatMap((parts) => [...parts.keys()]))) {
        const part = editedParts.get(name);
        const isChanged = earlierParts.some((parts) => contentOfPart(parts.get(name)) !== contentOfPart(part));
        // `undefined` is a device or zone that the user has removed.
        if (isChanged) merged.set(name, part ?? {});
      }
      return { ...newest, ...join([...merged.values()], rules) };
    },
    markSent: (edited) => void earlier.push(edited),
  };
}
