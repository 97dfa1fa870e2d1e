import type { Fields } from "../../app/base/records";
import { isLock } from "../devices/alarms";
import { kindOf, turnCommand } from "../devices/deviceKinds";
import { findTarget, type House, type Target } from "./House";
import type { PlannedAction, PlannedScene } from "./HousePlan";

function actionOf({ device, channel }: Target, action: PlannedAction): Fields {
  const { deviceKey, sn } = device!.record;
  const fields = typeof action === "object" ? action : turnCommand(sn, action === "on", channel);
  return { sort: "0", type: "controlDevice", deviceKey, cmd: "write", function: fields, delay: 0 };
}

/** The record of a planned scene or linkage, but for its ids. */
export function buildScene(house: House, { name, picture = 0, room, actions, time }: PlannedScene): Fields {
  const roomId = room && [...house.rooms.values()].find(({ roomName }) => roomName === room)?.roomId;
  const switched = () =>
    [...house.devices.values()]
      .filter(
        (device) => (!roomId || device.record.roomId === roomId) && kindOf(device.record.sn)?.turn && !isLock(device),
      )
      .flatMap((device) => (device.record.vdeviceList ?? [undefined]).map((channel): Target => ({ device, channel })));
  const actionList =
    typeof actions === "string"
      ? switched().map((target) => actionOf(target, actions))
      : Object.entries(actions).map(([target, action]) => actionOf(findTarget(house, target), action));
  const scene = { alias: name, state: "enable", actionList, sendType: 0, type: "0" };
  if (!time) {
    const triggerList = [{ type: "click" }];
    return { ...scene, flag: 0, imageId: picture, commonFlag: 1, triggerList, ...(roomId && { roomId }) };
  }
  const expression = [
    { relationship: "or", category: "time", expression: [{ type: "timing", time, status: "start" }] },
  ];
  return { ...scene, flag: 1, mode: 1, triggerListV2: { relationship: "or", expression } };
}
