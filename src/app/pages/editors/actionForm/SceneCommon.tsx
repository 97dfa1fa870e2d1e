import { SceneActionCell } from "#app/automation/SceneActionCell";
import { actionForm } from "./actionForm";
import { rowChoice } from "./rowChoice";

/** The form with the rows that the descriptor of the kind contains. */
export const SceneCommon = actionForm(rowChoice, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={device.attachInfo?.scene.actionArray ?? []}
    selectedIndex={choice}
    onClickCellFun={choose}
  />
));
