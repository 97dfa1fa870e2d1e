import { expect, test } from "vitest";
import { trackChanges } from "./trackChanges";

interface Draft {
  name: string;
  isInRoom: boolean;
  room: string;
  actions: { device: object; stored: object }[];
}

let reports = 0;
/** Creates an action. Its device has a different state in each call, because devices report while a draft is open. */
const action = (device: string, isOn: boolean, more = {}) => ({
  device: { device, reports: ++reports },
  stored: { device, isOn, ...more },
});
const bodyOf = ({ name, isInRoom, room, actions }: Draft) => ({
  name,
  ...(isInRoom && { room }),
  actions: actions.map(({ stored }) => stored),
});

const opened: Draft = {
  name: "evening",
  isInRoom: true,
  room: "hall",
  actions: [action("lamp", true, { delay: 0 }), action("fan", true, { delay: 0 })],
};
const lampOff = { actions: [action("lamp", false), action("fan", true)] };

test.each<
  [what: string, here: Partial<Draft>, elsewhere: Partial<Draft>, merged: Partial<Draft>, sent?: Partial<Draft>]
>([
  ["keeps a change from another phone", {}, { name: "night", ...lampOff }, { name: "night", ...lampOff }],
  ["keeps changes of different fields from both phones", { name: "night" }, lampOff, { name: "night", ...lampOff }],
  ["if both phones changed a field, the later save wins", { name: "night" }, { name: "party" }, { name: "night" }],
  [
    "a list with the same content in another order, or with an empty field, isn't a change",
    { actions: [action("fan", true, { speed: null }), action("lamp", true)] },
    lampOff,
    lampOff,
  ],
  ["an emptied list is a change", { actions: [] }, lampOff, { actions: [] }],
  [
    "takes all linked fields from this phone if one was changed here",
    { isInRoom: false },
    { room: "attic" },
    { isInRoom: false },
  ],
  [
    "takes all linked fields from the other phone if none was changed here",
    { name: "night" },
    { isInRoom: false, room: "" },
    { name: "night", isInRoom: false, room: "" },
  ],
  // The reply to an earlier save got lost.
  ["a retry repeats the changes of the first save", { name: "night" }, {}, { name: "night" }, { name: "night" }],
  [
    "a retry keeps what another phone has changed since the first save",
    { name: "night" },
    { name: "night", ...lampOff },
    { name: "night", ...lampOff },
    { name: "night" },
  ],
  ["a change that was already sent can be undone", {}, { name: "night" }, {}, { name: "night" }],
])("%s", (_, here, elsewhere, merged, sent) => {
  const changes = trackChanges(opened, ["isInRoom", "room"]);
  if (sent) changes.markSent({ ...opened, ...sent });
  const newest = { ...opened, ...elsewhere };
  expect(changes.merge({ ...opened, ...here }, newest, bodyOf)).toEqual({ ...opened, ...merged });
});

test("a new record that was sent twice can be changed back to its first version", () => {
  const changes = trackChanges<Draft>(undefined, []);
  const renamed = { ...opened, name: "night" };
  // The first request got lost, then the reply to the second one.
  changes.markSent(opened);
  changes.markSent(renamed);
  expect(changes.merge(opened, renamed, bodyOf)).toEqual(opened);
});
