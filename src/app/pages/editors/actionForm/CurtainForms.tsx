import { SceneActionCell } from "#app/automation/SceneActionCell";
import { appText } from "#app/translation/appText";
import { actionForm } from "./actionForm";
import { openingAction, tracksAction } from "./curtainActions";
import { PercentSlider } from "./PercentSlider";

export const SceneDooyaCurtain = actionForm(openingAction, ({ choice, choose }) => (
  <>
    <SceneActionCell
      sceneActionArray={openingAction.rows.map(appText)}
      selectedIndex={openingAction.rowOf(choice)}
      onClickCellFun={(row) => choose(openingAction.choose(choice, row))}
    />
    <PercentSlider
      label={appText("开度：")}
      value={choice.opening}
      choose={(percent) => choose(openingAction.go(percent))}
    />
  </>
));

export const SceneDoubleTrackCurtain = actionForm(tracksAction, ({ choice, choose, device }) =>
  tracksAction.tracks.map((rows, track) => (
    <SceneActionCell
      key={track}
      sceneActionArray={rows.map(appText)}
      selectedIndex={tracksAction.rowOf(choice, device, track)}
      onClickCellFun={(row) => choose(tracksAction.choose(choice, device, track, row))}
    />
  )),
);
