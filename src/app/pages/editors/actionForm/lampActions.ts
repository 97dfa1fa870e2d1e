import type { Fields, HomeRecord } from "#app/base/records";
import { isVirtual } from "#app/catalogue/commandTarget";
import { brightnessField } from "#app/catalogue/dimming";
import { controlTypes } from "#app/catalogue/panels/controlTypes";
import { appText } from "#app/translation/appText";
import type { ColorChoice } from "#app/widgets/controls/ColorPicker";
import { isHexColor, lampColorOf, pickerColorOf } from "#app/widgets/controls/LampColor";
import { clampInteger } from "./clampInteger";

interface LampChoice {
  /** `undefined` until the user selects it. */
  isOn?: boolean;
  /** Integer (%). */
  light: number;
}

const FULL = 100;
const HALF = 50;

/**
 * Returns the initial selection. A lamp that is switched on always has a brightness, because actions from the buttons
 * of a list may lack it.
 */
const initialChoice = (isOn: boolean, light: unknown, atLeast: number): Required<LampChoice> => ({
  isOn,
  light: clampInteger(0, 100, light, isOn ? atLeast : 0),
});

const lit = ({ isOn, light }: LampChoice): Fields => ({ switch_ch1: Boolean(isOn) && light > 0, diming: light });

/** The action of a dimmable lamp, or of a dimmer's channel, which is on if its brightness isn't 0. */
export const dimmerAction = {
  open(action: Fields | undefined, device: HomeRecord): LampChoice {
    if (!action) return { light: 0 };
    const light = action[brightnessField(device)];
    return initialChoice(isVirtual(device) ? Number(light) > 0 : Boolean(action["switch_ch1"]), light, FULL);
  },
  switch: (isOn: boolean): LampChoice => ({ isOn, light: isOn ? FULL : 0 }),
  dim: (light: number): LampChoice => ({ isOn: light > 0, light }),
  result(choice: LampChoice, device: HomeRecord) {
    if (choice.isOn === undefined) return appText("请选择一个状态");
    if (!isVirtual(device)) return { type: controlTypes.dimmer, ...lit(choice) };
    return { type: controlTypes.gradualDimming, ch: Number(device.channel), [brightnessField(device)]: choice.light };
  },
};

interface ColorLampChoice extends LampChoice {
  /** The color in the format of the lamp, and in that of the color picker. Converting between them isn't exact. */
  color: string;
  picked: string;
}

const colored = (color: string) => ({ color, picked: pickerColorOf(color) });

export const colorLampAction = {
  open(action: Fields | undefined): ColorLampChoice {
    if (!action) return { light: HALF, ...colored("226460") };
    const { switch_ch1, diming, color } = action;
    return {
      ...initialChoice(Boolean(switch_ch1), diming, HALF),
      ...colored(isHexColor(color) ? color : lampColorOf("")),
    };
  },
  switch: (choice: ColorLampChoice, isOn: boolean): ColorLampChoice => ({
    ...choice,
    isOn,
    light: isOn ? choice.light || HALF : choice.light,
  }),
  pick: (choice: ColorLampChoice, { color: picked, light }: ColorChoice): ColorLampChoice => ({
    ...choice,
    // While dragging, the user may briefly reach 0. Selecting only a color doesn't switch the lamp on.
    ...(light === 0 && { isOn: false }),
    ...(light > 0 && choice.light === 0 && { isOn: true }),
    light,
    picked,
    color: picked === choice.picked ? choice.color : lampColorOf(picked),
  }),
  result(choice: ColorLampChoice) {
    if (choice.isOn === undefined) return appText("请选择一个状态");
    return { type: controlTypes.color, color: choice.color, ...lit(choice) };
  },
};
