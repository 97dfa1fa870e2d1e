import { appText } from "#app/translation/appText";
import { ColorPicker } from "#app/widgets/controls/ColorPicker";
import { actionForm } from "./actionForm";
import { colorLampAction, dimmerAction } from "./lampActions";
import { OnOffRows } from "./OnOffRows";
import { PercentSlider } from "./PercentSlider";

export const SceneDimingLight = actionForm(dimmerAction, ({ choice: { isOn, light }, choose }) => (
  <>
    <OnOffRows isOn={isOn} choose={(next) => choose(dimmerAction.switch(next))} />
    <PercentSlider label={appText("亮度：")} value={light} choose={(percent) => choose(dimmerAction.dim(percent))} />
  </>
));

export const SceneColorLight = actionForm(colorLampAction, ({ choice, choose }) => (
  <>
    <OnOffRows isOn={choice.isOn} choose={(isOn) => choose(colorLampAction.switch(choice, isOn))} />
    <ColorPicker
      value={{ color: choice.picked, light: choice.light }}
      onDrag={(picked) => choose(colorLampAction.pick(choice, picked))}
    />
  </>
));
