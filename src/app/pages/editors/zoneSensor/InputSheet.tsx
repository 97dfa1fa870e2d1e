import { useState } from "react";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import type { SensorInputs } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";

interface InputSheetProps {
  device: { alias?: string };
  inputs: SensorInputs;
  /** Gets what each chosen input reports, in the order of the taps. */
  okButton(conditions: Fields[]): void;
  cancelButton(): void;
}

/** Asks which inputs or states of a device start the alarm. */
export function InputSheet({ device, inputs, okButton, cancelButton }: InputSheetProps) {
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
