import { appText } from "#app/translation/appText";
import { describe } from "../describe";

const ACTIONS = [
  { defenceState: "enable", message: "布防" },
  { defenceState: "disable", message: "撤防" },
] as const;

/** A security zone as the target of an action. */
export const defenceObj = describe({
  picture: "side_icon_device_linkage",
  scene: {
    supportCommon: true,
    showSwitch: true,
    sceneActionArray: ACTIONS.map(({ defenceState, message }) => ({ defenceState, message: appText(message) })),
    jsonDefault: () => ({ defenceState: "enable" }),
    jsonAccordState: (state, current = {}) =>
      Object.assign(current, { defenceState: state === "on" ? "enable" : "disable" }),
    actionObject({ defenceState }) {
      const row = defenceState === "enable" ? 0 : 1;
      return { message: appText(ACTIONS[row].message), state: row, selectedIndex: row };
    },
  },
});
