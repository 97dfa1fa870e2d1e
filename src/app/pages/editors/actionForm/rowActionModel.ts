import type { Fields, HomeRecord } from "#app/base/records";
import { appText } from "#app/translation/appText";
import type { ActionModel } from "./actionForm";

/** The selection of one of the rows that a kind offers, as its index. -1 if none is selected. */
export const rowActionModel: ActionModel<number> = {
  open(action: Fields | undefined, device: HomeRecord) {
    const row = action && device.attachInfo?.scene.actionObject?.(action, device)?.selectedIndex;
    return typeof row === "number" ? row : -1;
  },
  result(row, device) {
    if (row < 0) return appText("请选择一个状态");
    const channel = "channel" in device ? device.channel : undefined;
    const action = device.attachInfo?.scene.jsonAccordAlert?.([true, false][row], channel, row, device);
    return action ?? appText("请选择一个状态");
  },
};
