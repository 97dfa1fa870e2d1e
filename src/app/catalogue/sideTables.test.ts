// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { reportKeys } from "#app/automation/panel/reportKeys";
import { TRANSPONDER_APPLIANCES } from "#app/automation/remote/appliances";
import { appDeviceSn } from "#app/base/appDeviceSn";
import type { AttachInfo } from "#app/base/attachInfo";
import { convertSnToType } from "#app/base/DeviceType";
import { addingOption } from "./adding/addingOptions";
import { wifiKindOf } from "./adding/ScanningDeviceCatalogue";
import { channelMasters } from "./channelSetup";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "./deviceTypes";
import { isVrv } from "./kindGroups";
import { DEFAULT_LOAD_BY_CHANNEL_TYPE, vFourWayCtSwitchLampObj, vLampObj } from "./kinds/channels";
import { vIndoorObj } from "./kinds/intercoms";
import { numberSettings } from "./numberSettings";
import { newScreenList } from "./panels/lcdScreens";
import { isKnownScreen } from "./panels/multifunctionPanel";
import { terminalKeyPicture } from "./panels/terminalKeyPicture";
import { indoorIcon, pictureOfType } from "./virtualKinds";

import.meta.glob("../pages/panels/*/screens.ts", { eager: true });

interface Kind {
  type: string;
  info: AttachInfo;
}
type Test = (kind: Kind) => unknown;

const devices: Kind[] = [...deviceTypeObjMap].flatMap(([type, entry]) =>
  [entry].flat().map((info) => ({ type, info })),
);
const channels: Kind[] = Array.from(vdeviceTypeObjMap, ([type, info]) => ({ type, info }));

/** Matches kinds by the name of their control or settings view. */
const shownBy =
  (view: RegExp): Test =>
  ({ info }) =>
    [info.component, info.configComponent].some((name) => name && view.test(name));
const among =
  (types: readonly string[]): Test =>
  ({ type }) =>
    types.includes(type);

const codeOf = (type: string): string | undefined =>
  Object.values(appDeviceSn)
    .flatMap((list) => [...list])
    .find((code) => convertSnToType(code) === type);

/**
 * Tables with additional properties of some kinds. For a missing kind most of them return a default, so that the
 * mistake isn't obvious. The first five are parts of the descriptor without which these views fail.
 */
const TABLES: [name: string, kinds: Kind[], isAsked: Test, knows: Test][] = [
  ["thermostat", devices, shownBy(/^(NetworkingT|ElecFloorH)/), ({ info }) => info.thermostat],
  ["socket", devices, shownBy(/^Socket/), ({ info }) => info.socket],
  ["touch", devices, shownBy(/^(TouchPanel|Sagacity|AllTouch|TouchSwitch)/), ({ info }) => info.touch],
  ["sixKeys", devices, shownBy(/^SixTouch/), ({ info }) => info.sixKeys],
  ["fourInch", devices, shownBy(/FourInchPage$/), ({ info }) => info.fourInch],
  ["channelSetup", devices, shownBy(/^VirtualConfig/), among(channelMasters)],
  ["numberSettings", devices, shownBy(/^VRV/), ({ type }) => numberSettings({ deviceType: type })],
  ["isVrv", devices, shownBy(/^VRV/), ({ type }) => isVrv({ deviceType: type })],
  ["boundAs", devices, ({ info }) => /Gateway|Intercom/.test(info.groupFilterType), ({ info }) => info.boundAs],
  ["wifiKindOf", devices, shownBy(/^(Smoke|Gas|Water|SOSAlarm)Config/), ({ type }) => wifiKindOf(type)],
  [
    "addingOption",
    devices,
    ({ type }) => Array.isArray(deviceTypeObjMap.get(type)),
    ({ type }) => addingOption(codeOf(type)),
  ],
  [
    "reportKeys",
    devices,
    ({ info }) => info.deviceLink.triggerComponent === "TouchDeviceLinkPage",
    ({ info }) => reportKeys.get(info.deviceLink.reportKeys),
  ],
  [
    "newScreenList",
    devices,
    ({ info }) => info.LCD?.screenType("new"),
    ({ info }) => newScreenList.some(({ screen_type }) => screen_type === info.LCD!.screenType("new")),
  ],
  [
    "multifunctionPanel",
    devices,
    ({ info }) => info.multifunctionPanel,
    ({ info }) => isKnownScreen({ screen_id: 0, screen_name: info.multifunctionPanel!.screenType }),
  ],
  [
    "terminalKeyPicture",
    devices,
    ({ info }) => info.isSupportTouchControlSwitch,
    ({ info }) => terminalKeyPicture(info.touchControl.getDeviceInfo({ deviceKey: "D" })) !== "unknown_device",
  ],
  ["virtualKinds", channels, () => true, ({ type }) => pictureOfType.has(type)],
  ["indoorIcon", channels, ({ info }) => info === vIndoorObj, ({ type }) => indoorIcon(type) !== "unknown_device"],
  [
    "KIND_OF_TYPE",
    channels,
    ({ info }) => info === vLampObj || info === vFourWayCtSwitchLampObj,
    ({ type }) => type in DEFAULT_LOAD_BY_CHANNEL_TYPE,
  ],
  [
    "appliances",
    channels,
    ({ info }) => info.scene.stored?.actionType === "controlInfrared",
    among(TRANSPONDER_APPLIANCES.map(({ type }) => type)),
  ],
];

test("the tables next to the descriptors contain all kinds that need an entry", () => {
  const asked = TABLES.map(([name, kinds, isAsked, knows]) => ({ name, kinds: kinds.filter(isAsked), knows }));
  expect(asked.filter(({ kinds }) => kinds.length === 0).map(({ name }) => name)).toEqual([]);
  expect(
    asked.flatMap(({ name, kinds, knows }) =>
      kinds.filter((kind) => !knows(kind)).map(({ type }) => `${name} has no ${type}`),
    ),
  ).toEqual([]);
});
