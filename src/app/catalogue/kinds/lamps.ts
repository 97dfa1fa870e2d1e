import type { AttachInfo } from "#app/base/attachInfo";
import { appText } from "#app/translation/appText";
import { onOffAction, onOffLabel, onOffText } from "../actions";
import { createSpeechBlock } from "../createSpeechBlock";
import type { DeviceKindDescription } from "../describe";
import { controlTypes } from "../panels/controlTypes";
import { panelKeyBinding } from "../panels/panelKeyBinding";
import { describeChannelMaster, describeSingleSwitch } from "./switches";

/** "开|亮度50%" */
export const brightnessText = (isOn: unknown, brightness: unknown): string =>
  `${onOffText(isOn)}|${appText("亮度")}${brightness || 0}%`;

/** A dimmable lamp, with one icon for all states. */
const brightLamp = <State extends { switch_ch1: unknown; diming: unknown }>(
  picture: string,
  own: DeviceKindDescription<State>,
): AttachInfo<State> =>
  describeSingleSwitch({
    picture,
    iconStateOn: picture,
    iconStateOff: picture,
    switchStateString: (state) => brightnessText(state.switch_ch1, state.diming),
    speech: createSpeechBlock((isOn) => ({ switch_ch1: isOn })),
    ...own,
  });

export const dimingLampObj = brightLamp("d_on_light_bright", {
  component: "LightDevicePage",
  functions: { switch_ch1: false, diming: 50 },
  scene: {
    ...onOffAction(controlTypes.dimmer, "switch_ch1"),
    supportReverse: true,
    showAlert: true,
    actionComponent: "SceneDimingLight",
    jsonDefault: () => ({ type: controlTypes.dimmer, switch_ch1: true, diming: 100 }),
    jsonAccordState: (state, current = { type: controlTypes.dimmer }) =>
      Object.assign(current, state === "on" ? { switch_ch1: true, diming: 100 } : { switch_ch1: false, diming: 0 }),
    actionObject(action) {
      const label = onOffLabel(action["switch_ch1"]);
      const { diming } = action;
      // Without a brightness in the command, the lamp keeps its last one.
      if (diming === undefined) return label;
      return { ...label, message: `${label.message} ${appText("亮度")}${diming || 0}%` };
    },
  },
  touchControl: panelKeyBinding(11),
  multifunctionPanel: { screenType: "灯光", buttonType: 11 },
});

export const colorLampObj = brightLamp("d_on_light_color", {
  component: "ColorPage",
  functions: { switch_ch1: false, diming: 50, color: "12FFDD" },
  scene: {
    ...onOffAction(controlTypes.color, "switch_ch1"),
    supportReverse: true,
    showAlert: true,
    actionComponent: "SceneColorLight",
    jsonDefault: () => ({ type: controlTypes.color, color: "226460", diming: 50, switch_ch1: true }),
    jsonAccordState(state, current = { type: controlTypes.color }) {
      const isOn = state === "on";
      // A lamp dimmed to 0 would stay dark.
      const isDark = isOn && current["diming"] !== undefined && Number(current["diming"]) === 0;
      return Object.assign(current, { switch_ch1: isOn, ...(isDark && { diming: 50 }) });
    },
  },
  touchControl: panelKeyBinding(3),
  LCD: { screenType: () => 1 },
  multifunctionPanel: undefined,
});

/** Two dimmed channels, each a virtual device. */
export const gradualDimmingLampObj = describeChannelMaster(2, {
  picture: "d_online_2way_light_bright",
  functions: { switch_ch1: false, diming_target_ch1: 50, switch_ch2: false, diming_target_ch2: 50 },
  configuration: { diming_delay_time_ch1: 5, diming_delay_time_ch2: 5 },
  LCD: { screenType: () => 4 },
  multifunctionPanel: { screenType: "灯光", buttonType: 2 },
});

export const lampKinds = {
  dimingLamp: dimingLampObj,
  gradualDimmingLamp: gradualDimmingLampObj,
  colorLamp: colorLampObj,
};
