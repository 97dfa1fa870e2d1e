export interface FoundRow {
  text: string;
  tap?(): void;
}

export interface Reply {
  answer: string;
  /** What the answer lists; without it the list stays as it is. */
  found?: FoundRow[];
  /** The sentence meant nothing: the user is told what can be said. */
  isPuzzled?: boolean;
}

/** Each reply takes the place of the one before. */
export type ReplyCallback = (reply: Reply) => void;
