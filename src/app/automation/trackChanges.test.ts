import { expect, test, vi } from "vitest";
import { trackChanges } from "./trackChanges";

interface Draft {
  name: string;
  isInRoom: boolean;
  room: string;
  actions: { deviceModel: object; function: object }[];
  timers: { at: number }[];
}

let reports = 0;
/** Creates an action. Its device has a different state in each call, because devices report while a draft is open. */
const action = (deviceKey: string, isOn: boolean, more = {}) => ({
  deviceModel: { deviceKey, reports: ++reports },
  function: { deviceKey, isOn, ...more },
});
const at = (...hours: number[]) => ({ timers: hours.map((hour) => ({ at: hour })) });
const bodyOf = ({ name, isInRoom, room, actions, timers }: Draft) => ({
  name,
  ...(isInRoom && { room }),
  actions: actions.map(({ function: stored }) => stored),
  timers,
});

const opened: Draft = {
  name: "evening",
  isInRoom: true,
  room: "hall",
  actions: [action("lamp", true, { delay: 0 }), action("fan", true, { delay: 0 })],
  ...at(7, 22),
};
const lampOff = { actions: [action("lamp", false), action("fan", true)] };
const parts = { linked: [["isInRoom", "room"]], mergedLists: { actions: "byId", timers: "byContent" } } as const;

test.each<
  [what: string, here: Partial<Draft>, elsewhere: Partial<Draft>, merged: Partial<Draft>, sent?: Partial<Draft>]
>([
  ["keeps a change from another phone", {}, { name: "night", ...lampOff }, { name: "night", ...lampOff }],
  ["keeps changes of different fields from both phones", { name: "night" }, lampOff, { name: "night", ...lampOff }],
  ["if both phones changed a field, the later save wins", { name: "night" }, { name: "party" }, { name: "night" }],
  [
    "keeps the devices that both phones have changed, added and removed",
    { actions: [action("lamp", false), action("fan", true), action("heater", true)] },
    { actions: [action("siren", true), action("lamp", true)] },
    { actions: [action("siren", true), action("lamp", false), action("heater", true)] },
  ],
  [
    "if both phones changed a device, the later save wins, also if one of them removed it",
    { actions: [action("fan", false), action("heater", false)] },
    { actions: [action("lamp", false), action("heater", true)] },
    { actions: [action("heater", false), action("fan", false)] },
  ],
  ["keeps the timers that both phones have changed and added", at(6, 22, 12), at(7, 23, 15), at(23, 15, 6, 12)],
  ["keeps the order of this phone if a timer was deleted and another one added", at(22, 6), at(7, 22), at(22, 6)],
  ["keeps a changed timer if another phone has deleted the one before", at(7, 23), at(22), at(23)],
  ["keeps a new timer if both phones have deleted the same one", at(7), at(7, 15), at(7, 15)],
  [
    "a list with the same content in another order, or with an empty field, isn't a change",
    { actions: [action("fan", true, { speed: null }), action("lamp", true)] },
    lampOff,
    lampOff,
  ],
  [
    "keeps the order of this phone if no other phone has changed the list",
    { actions: [action("heater", true), action("lamp", true), action("fan", true)] },
    { name: "night" },
    { name: "night", actions: [action("heater", true), action("lamp", true), action("fan", true)] },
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
  ["a retry adds a timer only once", at(7, 22, 12), at(7, 22, 12, 15), at(7, 22, 12, 15), at(7, 22, 12)],
  [
    "changes that were already sent can be undone",
    {},
    { name: "night", actions: [] },
    {},
    { name: "night", actions: [] },
  ],
])("%s", (_, here, elsewhere, merged, sent) => {
  const changes = trackChanges(opened, parts);
  if (sent) changes.markSent({ ...opened, ...sent });
  const result = changes.merge({ ...opened, ...here }, { ...opened, ...elsewhere }, bodyOf);
  expect(bodyOf(result)).toEqual(bodyOf({ ...opened, ...merged }));
});

test("numbers that the cloud returns as strings aren't changes of another phone", () => {
  const changes = trackChanges({ picture: 3 }, {});
  changes.markSent({ picture: 5 });
  const onReplace = vi.fn();
  changes.merge({ picture: 7 }, { picture: "5" } as never, undefined, onReplace);
  expect(onReplace).not.toHaveBeenCalled();
});

test("a new record that was sent twice can be changed back to its first version", () => {
  const changes = trackChanges<Draft>(undefined, parts);
  const renamed = { ...opened, name: "night" };
  // The first request got lost, then the reply to the second one.
  changes.markSent(opened);
  changes.markSent(renamed);
  expect(changes.merge(opened, renamed, bodyOf)).toEqual(opened);
});
