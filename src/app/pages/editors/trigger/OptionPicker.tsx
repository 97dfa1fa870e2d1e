import { useState } from "react";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import { toastShow } from "#app/base/toast";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";

interface OptionPickerProps extends TriggerPickerProps {
  /** Index of the initially selected row. Defaults to none. */
  first?: number;
  isFirm?: boolean;
}

/** A bottom sheet in which the user selects the event or state of a device that triggers a linkage. */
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
