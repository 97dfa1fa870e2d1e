import type { TopicMessage } from "../base/records";

/** The one entry for everything that arrives from the broker or a gateway. */
export function messageSync(_message: TopicMessage): void {}

/**
 * Keeps a copy of what arrives while the model is being loaded; `replay` merges it again into the fresh model.
 * Exactly one of the two ends the keeping.
 */
export function keepMessages(): { replay(): void; drop(): void } {
  return { replay() {}, drop() {} };
}
