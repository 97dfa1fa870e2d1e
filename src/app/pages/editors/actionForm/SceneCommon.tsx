import { SceneActionCell } from "#app/automation/SceneActionCell";
import { actionForm } from "./actionForm";
import { rowChoice } from "./rowChoice";

/** The rows that the kind itself offers. */
export const SceneCommon = actionForm(rowChoice, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={device.attachInfo?.scene.actionArray ?? []}
    selectedIndex={choice}
    onClickCellFun={choose}
  />
));
