import { SceneActionCell } from "#app/automation/SceneActionCell";
import { actionForm } from "./actionForm";
import { stateChoice } from "./stateChoice";

/** For kinds that lists switch by their buttons alone. */
export const DLActionCommonView = actionForm(stateChoice, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={stateChoice.rowsOf(device)}
    selectedIndex={choice.row}
    onClickCellFun={(row) => choose({ ...choice, row })}
  />
));
