import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { describeChannelMaster } from "#app/catalogue/kinds/switches";
import { AppData } from "#app/model/AppData";
import {
  actionLabel,
  creatObjForDevice,
  creatObjForVirtualDevice,
  type SceneListItem,
  toPanelKeyItem,
  withSelection,
  withSwitchAction,
} from "./editorItem";
import { getDisplayDeviceArray } from "./itemLists";
import { DeviceConfigSceneDecode, DeviceConfigSceneEncode } from "./keyControls";
import {
  newSceneDeviceLinkDecode,
  newVersionDeviceLinkageActionList,
  SceneDeviceLinkDecode,
  SceneDeviceLinkDecodeDefence,
  SceneDeviceLinkEncode,
  SceneDeviceLinkEncodeDefence,
  toKeyActions,
} from "./SceneFormatUtil";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

const master: DeviceRecord = { deviceKey: "M", attachInfo: describeChannelMaster(4, {}) };

beforeEach(() => {
  for (const map of [AppData.deviceMap, AppData.gatewayMap, AppData.vDeviceMap, AppData.defenceMap]) map.clear();
  AppData.deviceMap.set("M", master);
});

function device(attachInfo: AttachInfo, deviceKey = "D"): SceneListItem {
  const record = { deviceKey, attachInfo };
  AppData.deviceMap.set(deviceKey, record);
  return creatObjForDevice(record);
}

function channel(type: string, own: Partial<VdeviceRecord> = {}): SceneListItem {
  const record: VdeviceRecord = {
    vdeviceId: AppData.vDeviceMap.size,
    id: AppData.vDeviceMap.size,
    masterDeviceKey: "M",
    type: Number(type),
    channel: 2,
    controlType: 1,
    remark: '{"roomId":"R"}',
    attachInfo: vdeviceTypeObjMap.get(type)!,
    deviceInfo: master,
    ...own,
  };
  AppData.vDeviceMap.set(String(record.vdeviceId), record);
  return creatObjForVirtualDevice(record);
}

/** An IR blaster has one remote of each kind. Other masters have several channels of the same kind. */
const REMOTES = ["3", "4", "7", "11", "19", "36"];

function channelAmongOthers(type: string): SceneListItem {
  for (const other of REMOTES.includes(type) ? REMOTES.filter((remote) => remote !== type) : [type]) {
    for (const number of [1, 3]) channel(other, { channel: number, outdoorAddr: 1 });
  }
  if (type === "23") channel(type, { outdoorAddr: 2 });
  return channel(type, { outdoorAddr: 1 });
}

const acting = ({ scene }: AttachInfo): boolean => scene.supportCommon;
const kinds = [
  ...[...deviceTypeObjMap].flatMap(([type, entry]) =>
    [...new Set([entry].flat())].filter(acting).map((info) => ({ type, make: () => device(info) })),
  ),
  ...[...vdeviceTypeObjMap].flatMap(([type, info]) =>
    acting(info) ? [{ type: `virtual ${type}`, make: () => channelAmongOthers(type) }] : [],
  ),
];

/** Returns the item with each action that the common action form lists for its kind. */
function listed(item: SceneListItem): SceneListItem[] {
  const { actionComponent, actionArray = [], jsonAccordAlert } = item.deviceModel.attachInfo!.scene;
  return (actionComponent === "SceneCommon" ? actionArray : []).map((_, row) => ({
    ...item,
    function: jsonAccordAlert!([true, false][row], 1, row)!,
  }));
}

test.each(kinds)("$type: actions are unchanged after writing and reading them", ({ make }) => {
  const item = withSelection(make());
  for (const chosen of [item, withSwitchAction(item, "on"), withSwitchAction(item, "off"), ...listed(item)]) {
    const before = structuredClone(chosen.function);
    const stored = SceneDeviceLinkEncode([{ ...chosen, delay: 5 }]);
    expect(chosen.function).toEqual(before);
    const read = SceneDeviceLinkDecode(JSON.parse(JSON.stringify(stored)));
    expect(read.map(({ deviceModel }) => deviceModel === item.deviceModel)).toEqual([true]);
    const again = SceneDeviceLinkEncode(read);
    // The on and off buttons of a channel add a field that isn't stored, because the master doesn't need it.
    if (chosen === item) expect(again).toEqual(stored);
    else expect(stored).toMatchObject(again);
    expect(actionLabel(read[0]!)).toEqual(actionLabel(chosen));
  }
});

const entry = (deviceKey: string, command: Fields, own: Fields = {}) => ({
  sort: "0",
  type: "controlDevice",
  deviceKey,
  cmd: "write",
  function: command,
  ...own,
});
const key = (infrared_send_key: number) => ({ infrared_send_code: 0, infrared_send_key });

test("if a master takes its channels as a list, scenes end with one command for all of them, and linkages have one per channel", () => {
  const unit = (outdoorAddr: number, delay?: number) => ({
    ...withSelection(channel("23", { outdoorAddr })),
    ...(delay && { delay }),
  });
  const way = (number: number) => withSelection(channel("32", { channel: number }));
  const items = [way(1), unit(1), way(2), unit(2, 7), withSelection(channel("1"))];
  const addressed = (slave_outdoor_addr: number) => ({ slave_addr: 2, slave_outdoor_addr, slave_switch: true });
  const ways = [1, 2].map((number) => ({ channel: number, switch: true, [`switch_ch${number}`]: true }));
  expect(SceneDeviceLinkEncode(items)).toEqual([
    entry("M", { switch_ch2: true }),
    entry("M", { slave_status: [addressed(1), addressed(2)] }, { delay: 7 }),
    entry("M", { channel_collection: ways }, { delay: 0 }),
  ]);
  const steps = newVersionDeviceLinkageActionList([...items, channel("1", { channel: 3 })]);
  expect(steps.map((step) => ("function" in step ? step.function : step))).toEqual([
    { channel_collection: [ways[0]] },
    { slave_status: [addressed(1)] },
    { channel_collection: [ways[1]] },
    { slave_status: [addressed(2)] },
    { switch_ch2: true },
  ]);
  expect(steps.some((step) => "sort" in step)).toBe(false);
});

test("an action for a set-top box or projector also presses OK, and one for a music room first switches the room on", () => {
  const commands = (item: SceneListItem) =>
    SceneDeviceLinkEncode([item]).map((stored) => "function" in stored && [stored.sort, stored.type, stored.function]);
  const road = "controlDevice";
  expect(commands(withSelection(channel("4")))).toEqual([
    ["0", road, key(257)],
    ["0", road, key(783)],
  ]);
  expect(commands(withSelection(channel("19")))).toEqual([
    ["0", road, key(1025)],
    ["0", road, key(1031)],
  ]);
  expect(commands(withSwitchAction(channel("36"), "off"))).toEqual([
    ["0", road, key(7001)],
    ["0", road, key(7204)],
  ]);
  expect(commands(withSelection(channel("61")))).toEqual([["0", "controlInfrared", expect.anything()]]);

  const room = channel("47");
  const song = { media: { songName: "月光" }, mediaSrc: "localMusic" };
  const play = { ...room, function: room.deviceModel.attachInfo!.scene.jsonAccordAlert!(song, room.deviceModel, 0)! };
  const to = { recvId: "R", sendId: "f".repeat(20), switch_ch: true };
  expect(commands(play)).toEqual([
    ["0", road, { ...to, cmd: "SetDevStat", direction: "request", arg: { devStat: "open" } }],
    ["1", road, { ...to, cmd: "PlayLocalMusic", arg: song, channel: 2 }],
  ]);
  expect(commands(withSwitchAction(room, "off"))).toHaveLength(1);
});

test("writes and reads the limits of an action", () => {
  const limits = { delay: 3, dlActionCron: "* * * ? * 2", dlActionTime: ["08:00:00,12:00:00"] };
  const item = { ...withSelection(channel("4")), ...limits };
  const stored = { delay: 3, cron: limits.dlActionCron, time: limits.dlActionTime };
  for (const encode of [SceneDeviceLinkEncode, newVersionDeviceLinkageActionList]) {
    const entries = encode([item]);
    expect(entries).toEqual([expect.objectContaining(stored), expect.objectContaining(stored)]);
    expect(SceneDeviceLinkDecode(entries)).toEqual([expect.objectContaining(limits)]);
  }
});

test.each<[command: unknown, channels: number[]]>([
  [{ switch_ch1: true, switch_ch3: false }, [1, 3]],
  [{ switch_ch2_reverse: 1 }, [2]],
  // Stored before the master's first report, in the other format.
  [{ channel_collection: [{ channel: 3, switch: false }] }, [3]],
  [{ switch_ch4: true }, []],
  [{ channel_collection: "?", slave_status: null }, []],
  [{}, []],
  [null, []],
  [undefined, []],
])("finds the channels of a master's command: %j contains %j", (command, channels) => {
  for (const type of ["1", "32"]) {
    AppData.vDeviceMap.clear();
    for (const number of [1, 2, 3]) channel(type, { channel: number });
    const items = SceneDeviceLinkDecode([{ deviceKey: "M", function: command }]);
    expect(items.map((item) => item.channel)).toEqual(channels);
    const again = SceneDeviceLinkDecode(SceneDeviceLinkEncode(items));
    expect(again.map((item) => item.function)).toEqual(items.map((item) => item.function));
  }
});

test("skips actions that are incomplete, or whose device was deleted or supports none", () => {
  device(deviceTypeObjMap.get("unknown") as AttachInfo);
  const command = { switch_ch1: true };
  const entries = [entry("gone", command), entry("D", command), { type: "smartScene", sceneId: 1 }, {}, null];
  expect(SceneDeviceLinkDecode(entries as Fields[])).toEqual([]);
  expect([SceneDeviceLinkDecode(undefined), SceneDeviceLinkDecodeDefence(null)]).toEqual([[], []]);
});

test("reads and writes actions that arm or disarm zones", () => {
  AppData.defenceMap.set("7", { defenceId: 7, alias: "Door" });
  const stored = { sort: "0", type: "defence", defenceId: "7", defenceState: "disable" };
  const zones = SceneDeviceLinkDecodeDefence([entry("D", {}), { ...stored, defenceId: 8 }, { defenceId: 7 }, stored]);
  expect(zones.map(({ name }) => name)).toEqual(["Door"]);
  expect(SceneDeviceLinkEncodeDefence([...zones, withSelection(zones[0]!)])).toEqual([stored]);
});

test("stores a condition under its category, and skips devices that can't trigger linkages", () => {
  device(deviceTypeObjMap.get("TemperatureHumiditySensor") as AttachInfo);
  const entries = [entry("D", { min: 18 }), entry("M", { min: 18 }), entry("gone", { min: 18 }), { deviceKey: "D" }];
  const items = newSceneDeviceLinkDecode(entries, "temperature");
  expect(items.map((item) => item.function)).toEqual([{ temperature: { min: 18, ch: 1 } }]);
});

const CONTROLS = { write: DeviceConfigSceneEncode, read: DeviceConfigSceneDecode };
const ACTIONS = { write: toKeyActions, read: SceneDeviceLinkDecode };
/** The purpose for which the editor of each kind of panel offers devices, and the format of its buttons' actions. */
const panels = [
  { purpose: "lcd", ...CONTROLS },
  { purpose: "fourStemNode", ...CONTROLS },
  { purpose: "newfourStemNode", ...CONTROLS },
  { purpose: "fourKeyTouchPanel", ...ACTIONS },
  { purpose: "touchControl", ...ACTIONS },
];
/** Music rooms, and remotes that are stored in the cloud: they have no code for buttons. */
const CODELESS = ["47", "60", "61", "62", "63", "64", "65"].map((type) => `virtual ${type}`);

test.each(kinds)(
  "$type: buttons of all panels keep its action when their scene is opened and extended",
  ({ type, make }) => {
    const item = withSelection(make());
    for (const { purpose, write, read } of panels) {
      const isLeftOut = write === DeviceConfigSceneEncode && CODELESS.includes(type);
      for (const chosen of isLeftOut ? [] : [item, withSwitchAction(item, "off"), ...listed(item)]) {
        const stored = write([chosen]);
        const opened = read(JSON.parse(JSON.stringify(stored)));
        const offered = getDisplayDeviceArray(opened, purpose).filter((other) => other.function);
        expect([purpose, offered.map(({ deviceModel }) => deviceModel === item.deviceModel)]).toEqual([
          purpose,
          [true],
        ]);
        expect(offered.map(actionLabel)).toEqual([actionLabel(chosen)]);
        // The buttons of channels add a field that the master doesn't need, and controls get their channel.
        const again = write(offered);
        if (write === toKeyActions) expect(stored).toMatchObject(again);
        else expect(again).toMatchObject(stored);
        expect(write(read(again))).toEqual(again);
        const copied = SceneDeviceLinkDecode(SceneDeviceLinkEncode([chosen])).map(toPanelKeyItem);
        expect(read(write(copied)).map(actionLabel)).toEqual([actionLabel(chosen)]);
      }
      const isOffered = getDisplayDeviceArray([], purpose).some(({ deviceModel }) => deviceModel === item.deviceModel);
      expect([purpose, isOffered]).toEqual([purpose, !isLeftOut]);
    }
  },
);

test("a button has one control per switch channel, and one at the end for all indoor units of a master", () => {
  const unit = (outdoorAddr: number) => withSelection(channel("23", { outdoorAddr }));
  const controls = DeviceConfigSceneEncode([
    unit(1),
    withSwitchAction(withSelection(channel("1", { channel: 3 })), "off"),
    unit(2),
  ]);
  expect(controls).toMatchObject([
    { deviceKey: "M", type: 0, ch: 3, switch_ch1: false },
    { deviceKey: "M", type: 6, slave_status: [{ slave_outdoor_addr: 1 }, { slave_outdoor_addr: 2 }] },
  ]);
  expect(
    DeviceConfigSceneDecode([...controls, { deviceKey: "M", type: 11, ch: 3 }, { deviceKey: "gone", type: 0 }]),
  ).toHaveLength(3);
});

test("a button gets the state of a channel from a scene that stores it without the channel's number", () => {
  channel("32");
  const scene = [{ deviceKey: "M", function: { channel_collection: [{ channel: 2, switch: false }] } }];
  const controls = DeviceConfigSceneEncode(SceneDeviceLinkDecode(scene).map(toPanelKeyItem));
  expect(controls).toEqual([{ deviceKey: "M", type: 0, ch: 2, switch_ch1: false }]);
});
