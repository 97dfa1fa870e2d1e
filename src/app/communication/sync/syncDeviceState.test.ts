import { expect, test } from "vitest";
import type { DeviceReport, Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { recordRevision } from "#app/model/recordChanges";
import { stateOf } from "#app/model/stateInfo";
import { loadTestHouse, SN } from "#app/testing/testHouse";
import { syncDeviceState, writeVersionCollection } from "./syncDeviceState";

/** Returns the state of a device with this type code after a report. */
function stateAfter(code: string, stored: Fields, report: Fields): Fields {
  const device = { deviceKey: "d", sn: `${code}x`, stateInfo: JSON.stringify(stored) };
  loadTestHouse({ roomList: [{ roomId: 1, deviceList: [device] }] });
  syncDeviceState({ deviceKey: "d", ...report });
  const record = AppData.deviceMap.get("d")!;
  expect(stateOf(record), "the cached state equals the stored text").toEqual(JSON.parse(record.stateInfo!));
  const { function: fn, configuration, ...others } = stateOf(record);
  return {
    ...others,
    ...(Object.keys(fn).length && { fn }),
    ...(Object.keys(configuration).length && { configuration }),
  };
}

const on = { switch_ch1: true };
const LOCK = "31714040001";
const VRV = "31711100001";
const FORWARDER = "31714010001";
const WIFI_SOCKET = "32042010301";
const STEM = "31714070001";
const CT = "31711050005";
const PANEL = "31713030305";
const learn = (code: number, key: number) => ({
  infrared_learn_code: code,
  infrared_learn_key: key,
  infrared_learn_result: "success",
});
const unit = (addr: number, more = {}) => ({ slave_addr: addr, slave_outdoor_addr: 1, ...more });
const filled = { slave_mode: "wind", slave_speed: "low", slave_temperature: 25 };

test.each<[string, string, Fields, Fields, Fields]>([
  [
    "merges a lamp's report into its state, one level deep",
    "31711020001",
    { function: { diming: 5 }, configuration: { icon: 1 }, carried: 1 },
    { function: on, configuration: { delay: 2 }, alarm: { smoke: 1 }, offline: false, metadata: {} },
    { carried: 1, alarm: { smoke: 1 }, fn: { diming: 5, ...on }, configuration: { icon: 1, delay: 2 } },
  ],
  [
    "uses only the last reading if a Wi-Fi socket reports one per minute",
    WIFI_SOCKET,
    { function: on },
    { function: { minuteFreezeData: [{ power: 1 }, { power: 2 }], other: 1 } },
    { fn: { ...on, power: 2 } },
  ],
  [
    "ignores an empty list of readings from a Wi-Fi socket",
    WIFI_SOCKET,
    { function: on },
    { function: { minuteFreezeData: [] } },
    { fn: on },
  ],
  [
    "lists each user of a lock once",
    LOCK,
    { function: { user_no_list: [{ user_no: 1 }] } },
    { function: { user_no: "1" }, configuration: { not: "taken" } },
    { fn: { user_no: "1", user_no_list: [{ user_no: 1 }] } },
  ],
  [
    "adds a new user of a lock to its list",
    LOCK,
    {},
    { function: { user_no: 2 } },
    { fn: { user_no: 2, user_no_list: [{ user_no: 2 }] } },
  ],
  [
    "replaces the whole state of a power sequencer",
    LOCK,
    { function: { slaveDevice: "sequence_power_u930s", old: 1 } },
    { function: on },
    { fn: { ...on, slaveDevice: "sequence_power_u930s" } },
  ],
  [
    "identifies an air conditioner's units by both addresses, and adds stored or default values",
    VRV,
    { function: { slave_status: [unit(1, { slave_mode: "cold" })] } },
    { function: { slave_status: [unit(1, { on: true }), unit(2)], dropped: 1 }, configuration: { a: 1 } },
    {
      fn: {
        slave_status: [
          { ...filled, ...unit(1, { slave_mode: "cold", on: true }) },
          { ...filled, ...unit(2) },
        ],
      },
      configuration: { a: 1 },
    },
  ],
  [
    "ignores reports of an air conditioner's controller with an alias in its state",
    VRV,
    { alias: "x" },
    { configuration: { a: 1 } },
    { alias: "x" },
  ],
  [
    "replaces the settings of the button that a stem node reports",
    STEM,
    { configuration: { configList: [{ button_id: 1, a: 1 }] } },
    { configuration: { button_id: "1", a: 2 }, function: on },
    { configuration: { configList: [{ button_id: "1", a: 2 }] } },
  ],
  [
    "adds the first button that a stem node reports",
    STEM,
    {},
    { configuration: { button_id: 1 } },
    { configuration: { configList: [{ button_id: 1 }] } },
  ],
  [
    "doesn't change the settings of a stem node's other buttons",
    STEM,
    {
      configuration: {
        configList: [
          { button_id: 1, a: 1 },
          { button_id: 2, a: 1 },
        ],
      },
    },
    { configuration: { button_id: 2, a: 2 } },
    {
      configuration: {
        configList: [
          { button_id: 1, a: 1 },
          { button_id: 2, a: 2 },
        ],
      },
    },
  ],
  [
    "adds a learned button to the right remote of an infrared forwarder",
    FORWARDER,
    { configuration: { learnedList: [{ code: 0, keyList: [] }] } },
    { function: learn(0, 5) },
    { fn: learn(0, 5), configuration: { learnedList: [{ code: 0, keyList: [5] }] } },
  ],
  [
    "doesn't add a learned button to another remote of an infrared forwarder",
    FORWARDER,
    { configuration: { learnedList: [{ code: 0, keyList: [] }] } },
    { function: learn(1, 5) },
    { fn: learn(1, 5), configuration: { learnedList: [{ code: 0, keyList: [] }] } },
  ],
  [
    "the first learned button creates an infrared forwarder's list",
    FORWARDER,
    {},
    { function: learn(1, 5) },
    { fn: learn(1, 5), configuration: { learnedList: [{ code: "1", keyList: [5] }] } },
  ],
  [
    "updates only the known channels of a four-way CT switch",
    CT,
    { function: { channel_collection: [{ channel: 1, switch: false, name: "a" }] } },
    {
      function: {
        channel_collection: [
          { channel: 1, switch: true },
          { channel: 2, switch: true },
        ],
      },
    },
    { fn: { channel_collection: [{ channel: 1, switch: true, name: "a" }] } },
  ],
  [
    "stores only the first button in a scene panel's report",
    PANEL,
    { configuration: { configlist: [{ channel: 1 }], other: 1 } },
    { configuration: { configlist: [{ channel: 1, scene: 7 }, { channel: 2 }] }, function: on },
    { configuration: { configlist: [{ channel: 1, scene: 7 }], other: 1 } },
  ],
  [
    "reports don't change the state of a touch-control screen",
    "31713010011",
    { function: on },
    { function: { switch_ch1: false } },
    { fn: on },
  ],
])("%s", (_what, code, stored, report, expected) => {
  expect(stateAfter(code, stored, report)).toEqual(expected);
});

test("all rules accept a stored state with missing or invalid fields", () => {
  for (const code of [LOCK, VRV, FORWARDER, STEM, CT, PANEL, WIFI_SOCKET]) {
    for (const stored of [
      { function: 3, configuration: [] },
      { function: { slave_status: 1, channel_collection: {} } },
    ]) {
      stateAfter(code, stored, { function: { ...on, channel_collection: 1, slave_status: [3] }, configuration: on });
    }
  }
});

function loadGateways(): void {
  const channel = { vdeviceId: 1, masterDeviceKey: "s" };
  loadTestHouse({
    gatewayList: [
      { deviceKey: "g", sn: SN.gateway },
      { deviceKey: "g4", sn: SN.fourInchGateway, vdeviceList: [{ vdeviceId: 2, masterDeviceKey: "g4" }] },
    ],
    intercomList: [{ deviceKey: "i", sn: SN.indoorUnit }],
    roomList: [
      {
        roomId: 1,
        deviceList: [
          { deviceKey: "s", sn: SN.switches, gatewayDeviceKey: "g", vdeviceList: [channel] },
          { deviceKey: "l", sn: SN.lamp, gatewayDeviceKey: "g4" },
          { deviceKey: "pir", sn: "31721010001x", gatewayDeviceKey: "g4" },
        ],
      },
    ],
  });
  for (const gateway of AppData.gatewayMap.values())
    gateway.deviceType = gateway.deviceKey === "g4" ? "gatewayFourInch" : "gateway";
}

const offlineOnes = (): string[] =>
  [...AppData.gatewayMap, ...AppData.deviceMap, ...AppData.vDeviceMap]
    .filter(([, { offline }]) => offline)
    .map(([key]) => key);

test("a gateway's devices and channels go offline and online with it, and are notified only then", () => {
  loadGateways();
  const report = (news: Omit<DeviceReport, "deviceKey">) => syncDeviceState({ deviceKey: "g", ...news });
  report({ offline: true, metadata: { softwareVersion: "9" } });
  expect(offlineOnes()).toEqual(["g", "s", "1"]);
  expect(AppData.gatewayMap.get("g")?.swVersion, "doesn't update the version").toBeUndefined();
  const writes = recordRevision("d:s");
  report({ offline: true });
  expect(recordRevision("d:s")).toBe(writes);
  report({ metadata: { softwareVersion: "9", version_collection: [{ type: "A", version: "1" }] } });
  expect(offlineOnes()).toEqual([]);
  expect(recordRevision("d:s")).toBe(writes + 1);
  syncDeviceState({ deviceKey: "s", offline: true });
  report({});
  expect(offlineOnes(), "a report of the gateway sets all its devices online").toEqual([]);
  expect(AppData.gatewayMap.get("g")).toMatchObject({
    swVersion: "9",
    versionCollection: [{ type: "A", version: "1" }],
  });
  syncDeviceState({ deviceKey: "g4", offline: true, function: on });
  expect(offlineOnes()).toEqual(["g4", "l", "pir", "2"]);
  expect(stateOf(AppData.gatewayMap.get("g4")!).function, "a four-inch gateway has its own state").toEqual(on);
});

test("most devices report themselves whether they are offline; a motion sensor has the state of its gateway", () => {
  loadGateways();
  for (const deviceKey of ["l", "pir", "i"])
    syncDeviceState({ deviceKey, offline: true, metadata: { softwareVersion: "2" } });
  expect(offlineOnes()).toEqual(["l"]);
  expect(AppData.deviceMap.get("l")).toMatchObject({ offlineState: true, swVersion: "2" });
  expect(AppData.intercomMap.get("i")).toMatchObject({ offline: true });
  syncDeviceState({ deviceKey: "l" });
  expect(offlineOnes()).toEqual([]);
});

test.each(["s", "pir"])("reports of the gateway don't change what %s last reported in `saysOffline`", (deviceKey) => {
  loadGateways();
  const sensor = AppData.deviceMap.get(deviceKey)!;
  const says = (news: Omit<DeviceReport, "deviceKey">) => {
    syncDeviceState({ deviceKey, ...news });
    for (const offline of [true, false]) syncDeviceState({ deviceKey: sensor.gatewayDeviceKey!, offline });
    return [sensor.offlineState, sensor.saysOffline];
  };
  expect([{ offline: true }, { function: on }].map(says)).toEqual([
    [false, true],
    [false, false],
  ]);
});

test("a version list has one version per type, in the order of the first reports", () => {
  const stored = [{ type: "A", version: "1" }, null, { type: "", version: "5" }];
  const reported = [
    { type: "B", version: "2" },
    { type: "A", version: "3" },
  ];
  expect(writeVersionCollection(stored, reported)).toEqual([
    { type: "A", version: "3" },
    { type: "B", version: "2" },
  ]);
  expect(writeVersionCollection("", undefined)).toEqual([]);
});
