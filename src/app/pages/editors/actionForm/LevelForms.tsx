import { appText } from "#app/translation/appText";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import { Wheels } from "#app/widgets/inputs/Wheels";
import { actionForm } from "./actionForm";
import { freshAirAction, heatingAction, type LevelAction } from "./levelActions";
import { OnOffRows } from "./OnOffRows";

function levelForm(model: LevelAction) {
  const { label, unit, lowest, highest } = model;
  const column = { label, unit, items: numberTexts(lowest, highest) };
  return actionForm(model, ({ choice, choose }) => (
    <>
      <OnOffRows isOn={choice.isOn} choose={(isOn) => choose(model.switch(choice, isOn))} />
      <div className="level">
        <span>{appText(label)}</span>
        <Wheels
          columns={[column]}
          selected={[String(choice.level)]}
          onTurn={([level]) => choose(model.setLevel(choice, Number(level)))}
        />
      </div>
    </>
  ));
}

export const SceneNetworkingThermostat = levelForm(heatingAction);
export const SceneSonicleanNewWindController = levelForm(freshAirAction);
