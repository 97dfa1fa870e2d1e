import { useState } from "react";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import { toastShow } from "#app/base/toast";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";

interface OptionPickerProps extends TriggerPickerProps {
  /** The row that is marked at first. */
  first?: number;
  isFirm?: boolean;
}

/** Asks which of a few events or states of a device starts a linkage. */
export function OptionPicker({ device, category, okButton, cancelButton, first, isFirm }: OptionPickerProps) {
  const [row, setRow] = useState(first);
  const link = device.attachInfo?.deviceLink;
  const options = link?.triggerNewSelectByCategory?.(category, device) ?? [];
  const finish = () => {
    if (row !== undefined) return okButton(link?.triggerNewJsonByCategory?.(category, row));
    toastShow(appText("请选择一个条件"));
    okButton();
  };
  return (
    <SceneActionModal
      isFirm={isFirm}
      device={device}
      deviceView={() => (
        <SceneActionCell
          sceneActionArray={options.map(({ message }) => message)}
          selectedIndex={row}
          onClickCellFun={setRow}
        />
      )}
      okButton={finish}
      cancelButton={cancelButton}
    />
  );
}
