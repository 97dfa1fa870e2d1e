import { SceneActionCell } from "#app/automation/SceneActionCell";
import { actionForm } from "./actionForm";
import { stateChoice } from "./stateChoice";

/** The form for kinds without a separate one: lists switch these by buttons only. */
export const DLActionCommonView = actionForm(stateChoice, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={stateChoice.rowsOf(device)}
    selectedIndex={choice.row}
    onClickCellFun={(row) => choose({ ...choice, row })}
  />
));
