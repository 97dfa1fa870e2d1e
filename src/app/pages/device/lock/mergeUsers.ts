import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

const find = (users: Fields[], { user_no }: Fields) => users.find((other) => sameId(other["user_no"], user_no));

/**
 * Returns the users of `now` in the order in which they were shown. Users that are missing in `now` stay while names
 * are being typed, and new ones are added at the end.
 */
export const mergeUsers = (shown: Fields[], now: Fields[]): Fields[] => [
  ...shown.map((user) => find(now, user) ?? user),
  ...now.filter((user) => !find(shown, user)),
];
