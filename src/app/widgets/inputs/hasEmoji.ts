/** Whether a name contains an emoji that the cloud rejects. */
export const hasEmoji = (name: string): boolean => /[\u{1F300}-\u{1F64F}]/u.test(name);
