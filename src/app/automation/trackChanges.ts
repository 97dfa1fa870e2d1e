import { groupBy } from "#app/base/groupBy";
import { noop } from "#app/base/noop";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { itemKey, type SceneListItem } from "./editorItem";

/** The parts of a draft that are merged separately. All fields that aren't named here are a part each. */
export interface MergeRules<Field extends string = string> {
  /** Groups of fields that only make sense together: each group is one part. */
  linked?: readonly (readonly Field[])[];
  /**
   * Lists whose entries are independent of each other: each entry is a part. Devices and zones are recognized by their
   * id, entries without an id, such as timers, by their content: a changed one is another one.
   */
  mergedLists?: { readonly [Name in Field]?: "byId" | "byContent" };
}

interface DraftChanges<Draft> {
  /**
   * Returns the newest version with the changes of this phone. If two phones have changed the same part, the later save
   * wins, and `onReplace` is called. `toStored` returns the content to compare. Drafts may contain more, such as devices,
   * whose state changes all the time.
   */
  merge(edited: Draft, newest: Draft, toStored?: (draft: Draft) => unknown, onReplace?: () => void): Draft;
  /** Call this when a draft is sent: if the reply gets lost, the newest version may already contain its changes. */
  markSent(edited: Draft): void;
}

/**
 * Returns the same string for the same content. The order in lists doesn't matter, because the steps of a linkage are
 * numbered. The cloud returns `null` for some missing fields, and may return numbers as strings.
 */
function contentOf(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(contentOf).sort()}]`;
  if (!isRecord(value)) return JSON.stringify(typeof value === "number" ? String(value) : value);
  // An action without a delay is stored with 0 or without the field.
  const fields = Object.entries({ ...value, delay: Number(value["delay"]) || undefined });
  const present = fields.filter(([, content]) => content !== undefined && content !== null);
  return `{${present.map(([field, content]) => `${field}:${contentOf(content)}`).sort()}}`;
}

type Entries = readonly Fields[];

const idKey = (entry: Fields): string => itemKey(entry as SceneListItem);

/**
 * For an editor: tracks what its user changes, so that a save keeps what other phones have saved since the draft was
 * opened. `opened` is `undefined` for a new record.
 */
export function trackChanges<Draft extends Fields>(
  opened: Draft | undefined,
  { linked = [], mergedLists = {} }: MergeRules<keyof Draft & string>,
): DraftChanges<Draft> {
  // The draft as it was opened, then as it was sent each time.
  const earlier = opened ? [opened] : [];
  return {
    merge(edited, newest, toStored = (draft) => draft, onReplace = noop) {
      // Without the other devices and zones, because comparing all of them for each one would be slow.
      const withoutEntries = { ...edited, ...Object.fromEntries(Object.keys(mergedLists).map((list) => [list, []])) };
      const storedContent = (part: Fields) => contentOf(toStored({ ...withoutEntries, ...part }));

      /** Returns the newest parts with those that this user has changed. Parts have the same name in all versions. */
      const mergeParts = <Part>(partsOf: (draft: Draft) => Map<string, Part>, toFields: (part?: Part) => Fields) => {
        const editedParts = partsOf(edited);
        const earlierParts = earlier.map(partsOf);
        const merged = partsOf(newest);
        for (const name of new Set([editedParts, ...earlierParts].flatMap((parts) => [...parts.keys()]))) {
          const contentIn = (parts: Map<string, Part>) => storedContent(toFields(parts.get(name)));
          const content = contentIn(editedParts);
          const earlierContents = earlierParts.map(contentIn);
          if (earlierContents.every((other) => other === content)) continue;
          if (![content, ...earlierContents].includes(contentIn(merged))) onReplace();
          const part = editedParts.get(name);
          if (part === undefined) merged.delete(name);
          else merged.set(name, part);
        }
        return [...merged.values()];
      };

      const fields = Object.keys(edited).filter((field) => !Object.hasOwn(mergedLists, field));
      const fieldsOf = (draft: Draft) =>
        new Map(
          fields.map((field) => {
            const group = linked.find((names) => names.includes(field)) ?? [field];
            return [String(group), Object.fromEntries(group.map((name) => [name, draft[name]]))];
          }),
        );
      const result: Fields = Object.assign({}, newest, ...mergeParts(fieldsOf, (fields = {}) => fields));
      for (const [list, key] of Object.entries(mergedLists)) {
        const openedEntries: Entries = opened?.[list] ?? [];
        const toFields = (entries: Entries = []) => ({ [list]: entries });
        // Only lists that another phone has changed are merged: the others are saved in the order of this phone.
        result[list] = edited[list];
        if (storedContent(toFields(newest[list])) === storedContent(toFields(openedEntries))) continue;
        const entriesOf = (draft: Draft) => {
          const entries: Entries = draft[list];
          return groupBy(entries, key === "byId" ? idKey : (entry) => storedContent(toFields([entry])));
        };
        result[list] = mergeParts(entriesOf, toFields).flat();
      }
      return result as Draft;
    },
    markSent: (edited) => void earlier.push(edited),
  };
}
