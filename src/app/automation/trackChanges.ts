import { isRecord } from "#app/base/parseJson";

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

export interface DraftChanges<Draft> {
  /**
   * Returns the newest version with the fields that the user of this phone has changed. If two phones have changed the
   * same field, the later save wins. `toStored` is for drafts that refer to devices, whose state changes all the time:
   * only their stored form can be compared.
   */
  merge(edited: Draft, newest: Draft, toStored?: (draft: Draft) => unknown): Draft;
  /** Call this when a draft is sent: if the reply gets lost, the newest version may already contain its changes. */
  markSent(edited: Draft): void;
}

/**
 * For an editor: tracks what its user changes, so that a save keeps what other phones have saved since the draft was
 * opened. `opened` is `undefined` for a new record. `linked` fields only make sense together.
 */
export function trackChanges<Draft extends object>(
  opened: Draft | undefined,
  linked: readonly (keyof Draft)[],
): DraftChanges<Draft> {
  // The draft as it was opened, then as it was sent each time.
  const earlier = opened ? [opened] : [];
  return {
    merge(edited, newest, toStored = (draft) => draft) {
      const partOf = (field: keyof Draft): Partial<Draft> => {
        const fields = linked.includes(field) ? linked : [field];
        return Object.fromEntries(fields.map((name) => [name, edited[name]])) as Partial<Draft>;
      };
      const earlierContents = earlier.map((draft) => contentOf(toStored(draft)));
      const isChanged = (part: Partial<Draft>) =>
        earlier.some((draft, index) => contentOf(toStored({ ...draft, ...part })) !== earlierContents[index]);
      const parts = (Object.keys(edited) as (keyof Draft)[]).map(partOf);
      return Object.assign({}, newest, ...parts.filter(isChanged));
    },
    markSent: (edited) => void earlier.push(edited),
  };
}
