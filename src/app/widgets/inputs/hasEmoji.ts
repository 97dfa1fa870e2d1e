/** Whether a name holds one of the pictures that the cloud doesn't take. */
export const hasEmoji = (name: string): boolean => /[\u{1F300}-\u{1F64F}]/u.test(name);
