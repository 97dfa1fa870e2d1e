export interface FoundRow {
  text: string;
  tap?(): void;
}

export interface Reply {
  answer: string;
  /** Rows below the answer. If omitted, the previous ones stay. */
  found?: FoundRow[];
  /** The sentence wasn't understood, so examples of commands are shown. */
  isPuzzled?: boolean;
}

/** Shows a reply, which replaces the previous one. */
export type ReplyCallback = (reply: Reply) => void;
