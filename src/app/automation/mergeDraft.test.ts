import { expect, test } from "vitest";
import { mergeDraft } from "./mergeDraft";

interface Draft {
  name: string;
  isInRoom: boolean;
  room: string;
  actions: { device: object; stored: object }[];
}

let reports = 0;
/** An action for a device whose state has changed since the last one. */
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
  ["a change elsewhere survives", {}, { name: "night", ...lampOff }, { name: "night", ...lampOff }],
  ["changes of different fields both survive", { name: "night" }, lampOff, { name: "night", ...lampOff }],
  ["of two changes of one field the later save wins", { name: "night" }, { name: "party" }, { name: "night" }],
  ["a rebuilt list is no change", { actions: [action("fan", true), action("lamp", true)] }, lampOff, lampOff],
  ["an emptied list is a change", { actions: [] }, lampOff, { actions: [] }],
  ["linked fields are taken from here together", { isInRoom: false }, { room: "attic" }, { isInRoom: false }],
  [
    "linked fields are taken from elsewhere together",
    { name: "night" },
    { isInRoom: false, room: "" },
    { name: "night", isInRoom: false, room: "" },
  ],
  // The reply to an earlier save got lost.
  ["a second try repeats what the first one changed", { name: "night" }, {}, { name: "night" }, { name: "night" }],
  [
    "a second try keeps what has changed elsewhere since",
    { name: "night" },
    { name: "night", ...lampOff },
    { name: "night", ...lampOff },
    { name: "night" },
  ],
  ["what was sent can be changed back", {}, { name: "night" }, {}, { name: "night" }],
])("%s", (_, here, elsewhere, merged, sent) => {
  const earlier = [opened, ...(sent ? [{ ...opened, ...sent }] : [])];
  const drafts = { earlier, edited: { ...opened, ...here }, newest: { ...opened, ...elsewhere } };
  expect(mergeDraft(drafts, { bodyOf, linked: ["isInRoom", "room"] })).toEqual({ ...opened, ...merged });
});
