import { SceneActionCell } from "#app/automation/SceneActionCell";
import { actionForm } from "./actionForm";
import { rowActionModel } from "./rowActionModel";

/** The form with the rows that the descriptor of the kind contains. */
export const SceneCommon = actionForm(rowActionModel, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={device.attachInfo?.scene.actionArray ?? []}
    selectedIndex={choice}
    onClickCellFun={choose}
  />
));
