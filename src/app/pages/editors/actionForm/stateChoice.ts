import { actionButtonIndex } from "#app/automation/ActionRow";
import {
  creatObjForDevice,
  creatObjForVirtualDevice,
  type SceneListItem,
  withSelection,
  withSwitchAction,
} from "#app/automation/editorItem";
import type { DeviceRecord, Fields, HomeRecord } from "#app/base/records";
import { isVirtual } from "#app/catalogue/commandTarget";
import { appText } from "#app/translation/appText";

interface StateChoice {
  item: SceneListItem;
  /** `undefined` until the user selects one. */
  row: number | undefined;
}

const STATES = ["on", "off"] as const;
const ownRows = ({ attachInfo }: HomeRecord) => attachInfo?.scene.dlActionConfig?.map(({ message }) => message);

/** Offers the same actions as the buttons of a list: on, off, or the only button of an appliance. */
export const stateChoice = {
  rowsOf: (device: HomeRecord): string[] => ownRows(device) ?? ["开", "关"].map(appText),
  open(action: Fields | undefined, device: HomeRecord): StateChoice {
    const offered = isVirtual(device) ? creatObjForVirtualDevice(device) : creatObjForDevice(device as DeviceRecord);
    if (!action) return { item: offered, row: undefined };
    const item = { ...offered, function: action };
    return { item, row: ownRows(device) ? 0 : actionButtonIndex(item) };
  },
  result({ item, row = -1 }: StateChoice): Fields | string {
    const state = STATES[row];
    if (!state) return appText("请选择一个状态");
    if (item.function) return withSwitchAction(item, state).function!;
    // The default action of each kind switches it on.
    const first = withSelection(item);
    return (state === "on" ? first : withSwitchAction(first, state)).function!;
  },
};
