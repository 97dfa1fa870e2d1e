import { useState } from "react";
import { reportKeys } from "#app/automation/panel/reportKeys";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import { toastShow } from "#app/base/toast";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";

/** Selects the buttons of a panel that trigger a linkage. */
export function TouchDeviceLinkPage({ device, category, condition, okButton, cancelButton }: TriggerPickerProps) {
  const [codes, setCodes] = useState<number[]>();
  const panel = useLiveDevice(device);
  const stored: unknown = condition?.["enum"];
  const selected = codes ?? (Array.isArray(stored) ? stored.map(Number) : []);
  const Keys = reportKeys.get(panel.attachInfo?.deviceLink.reportKeys);
  const finish = () => {
    if (selected.length === 0) toastShow(appText("请选择一项"));
    else okButton(codes && panel.attachInfo?.deviceLink.triggerNewJsonByCategory?.(category, codes));
  };
  return (
    <SceneActionModal
      isFirm="back"
      device={panel}
      deviceView={() => Keys && <Keys device={panel} selected={selected} change={setCodes} />}
      okButton={finish}
      cancelButton={cancelButton}
    />
  );
}
