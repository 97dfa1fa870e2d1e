import type { ActionListEntry, Fields, ZoneAction } from "#app/base/records";
import { isLock, isSiren } from "../devices/alarms";
import type { Device } from "../devices/Device";
import { kindOf, onOffCommand } from "../devices/deviceKinds";
import { findTarget, type House, type Target } from "./House";
import type { PlannedAction, PlannedScene } from "./HousePlan";

export function buildAction({ device, channel }: Target, action: PlannedAction): ActionListEntry {
  const { deviceKey, sn } = device!.record;
  const fields = typeof action === "object" ? action : onOffCommand(sn, action === "on", channel)!;
  return { sort: "0", type: "controlDevice", deviceKey, cmd: "write", function: fields, delay: 0 };
}

/** Actions that arm or disarm zones, by name. */
const zoneActions = (house: House, zones: Record<string, "on" | "off">): ZoneAction[] =>
  Object.entries(zones).map(([name, state]) => {
    const { defenceId } = [...house.zones.values()].find(({ alias }) => alias === name)!;
    return {
      sort: "0",
      type: "defence",
      defenceId: String(defenceId),
      defenceState: state === "on" ? "enable" : "disable",
    };
  });

/** Returns the record of a planned scene or linkage, without its ids. */
export function buildScene(house: House, plan: PlannedScene): Fields {
  const { name, picture = 0, room, actions, zones = {}, time, awaits } = plan;
  const roomId = room && [...house.rooms.values()].find(({ roomName }) => roomName === room)?.roomId;
  // Switching everything must not open a door or sound an alarm.
  const isIncluded = (device: Device) => kindOf(device.record.sn)?.onOffCommand && !isLock(device) && !isSiren(device);
  // A master is switched by its channels, and not at all if it has none.
  const channelsOf = ({ record }: Device) => record.vdeviceList ?? (kindOf(record.sn)?.channels ? [] : [undefined]);
  const switched = () =>
    [...house.devices.values()]
      .filter((device) => (!roomId || device.record.roomId === roomId) && isIncluded(device))
      .flatMap((device) => channelsOf(device).map((channel): Target => ({ device, channel })));
  const deviceActions =
    typeof actions === "string"
      ? switched().map((target) => buildAction(target, actions))
      : Object.entries(actions).map(([target, action]) => buildAction(findTarget(house, target), action));
  const actionList = [...deviceActions, ...zoneActions(house, zones)];
  const scene = { alias: name, state: "enable", actionList, sendType: 0, type: "0" };
  if (awaits) {
    const triggerList = Object.entries(awaits).map(([device, wanted]) => {
      const { deviceKey } = findTarget(house, device).device!.record;
      return { sort: "0", type: "device", deviceKey, cmd: "write", function: wanted };
    });
    return { ...scene, state: "disable", flag: 1, mode: 1, type: 1, triggerList };
  }
  if (!time) {
    const triggerList = [{ type: "click" }];
    return { ...scene, flag: 0, imageId: picture, commonFlag: 1, triggerList, ...(roomId && { roomId }) };
  }
  const expression = [
    { relationship: "or", category: "time", expression: [{ type: "timing", time, status: "start" }] },
  ];
  return { ...scene, flag: 1, mode: 1, triggerListV2: { relationship: "or", expression } };
}
