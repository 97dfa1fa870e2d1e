import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

interface Drafts<Draft> {
  /** The draft as it was opened, then as it was sent each time: the newest record may already contain what was sent. */
  earlier: readonly Draft[];
  edited: Draft;
  /** The draft of the newest record. */
  newest: Draft;
}

interface DraftRules<Draft> {
  /** Returns the draft as it is stored. */
  bodyOf(draft: Draft): Fields;
  /** Fields that only make sense together. */
  linked: readonly (keyof Draft)[];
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
 * Returns the newest draft with the fields that this user has changed, so that a save keeps what other phones have
 * saved since the draft was opened. If two phones have changed the same field, the later save wins.
 */
export function mergeDraft<Draft extends object>(
  { earlier, edited, newest }: Drafts<Draft>,
  { bodyOf, linked }: DraftRules<Draft>,
): Draft {
  const partOf = (field: keyof Draft): Partial<Draft> => {
    const fields = linked.includes(field) ? linked : [field];
    return Object.fromEntries(fields.map((name) => [name, edited[name]])) as Partial<Draft>;
  };
  // Drafts refer to devices, whose state changes all the time: only their stored form can be compared.
  const earlierContents = earlier.map((draft) => contentOf(bodyOf(draft)));
  const isChanged = (part: Partial<Draft>) =>
    earlier.some((draft, index) => contentOf(bodyOf({ ...draft, ...part })) !== earlierContents[index]);
  const parts = (Object.keys(edited) as (keyof Draft)[]).map(partOf);
  return Object.assign({}, newest, ...parts.filter(isChanged));
}
