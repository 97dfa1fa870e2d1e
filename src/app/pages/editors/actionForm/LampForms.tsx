import { appText } from "#app/translation/appText";
import { ColorPicker } from "#app/widgets/controls/ColorPicker";
import { actionForm } from "./actionForm";
import { colorLamp, dimmer } from "./lampActions";
import { OnOffRows } from "./OnOffRows";
import { PercentSlider } from "./PercentSlider";

export const SceneDimingLight = actionForm(dimmer, ({ choice: { isOn, light }, choose }) => (
  <>
    <OnOffRows isOn={isOn} choose={(next) => choose(dimmer.switch(next))} />
    <PercentSlider label={appText("亮度：")} value={light} choose={(percent) => choose(dimmer.dim(percent))} />
  </>
));

export const SceneColorLight = actionForm(colorLamp, ({ choice, choose }) => (
  <>
    <OnOffRows isOn={choice.isOn} choose={(isOn) => choose(colorLamp.switch(choice, isOn))} />
    <ColorPicker
      value={{ color: choice.picked, light: choice.light }}
      onDrag={(picked) => choose(colorLamp.pick(choice, picked))}
    />
  </>
));
