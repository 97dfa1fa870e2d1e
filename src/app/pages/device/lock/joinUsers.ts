import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

const find = (users: Fields[], { user_no }: Fields) => users.find((other) => sameId(other["user_no"], user_no));

/** A lock's users as they are `now`, in the order in which they were shown: nobody leaves while names are typed, and who is new comes last. */
export const joinUsers = (shown: Fields[], now: Fields[]): Fields[] => [
  ...shown.map((user) => find(now, user) ?? user),
  ...now.filter((user) => !find(shown, user)),
];
