import { useState } from "react";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import type { SensorInputs } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";

interface InputSheetProps {
  device: { alias?: string };
  inputs: SensorInputs;
  /** Called with the reports of the selected inputs, in the order of selection. */
  okButton(conditions: Fields[]): void;
  cancelButton(): void;
}

/** A bottom sheet in which the user selects the inputs or states of a device that trigger the alarm. */
export function SensorInputSheet({ device, inputs, okButton, cancelButton }: InputSheetProps) {
  const [rows, setRows] = useState<number[]>([]);
  return (
    <SceneActionModal
      device={device}
      deviceView={() => (
        <SceneActionCell
          isMultipleChoice
          sceneActionArray={inputs.labels}
          selectNumberArray={rows}
          onClickCellFun={setRows}
        />
      )}
      okButton={() => (rows.length > 0 ? okButton(rows.map(inputs.condition)) : toastShow(inputs.noneText))}
      cancelButton={cancelButton}
    />
  );
}
