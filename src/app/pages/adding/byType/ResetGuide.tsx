import { type ReactNode, useState } from "react";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import "./addByType.css";

interface ResetGuideProps {
  navigator: Navigator;
  kind: ScanningDeviceDescriptor;
  /** Called when the user has reset the device. */
  next(): void;
  children?: ReactNode;
}

/** Explains how to prepare a wireless device for the search. The user must confirm having read this. */
export function ResetGuide({ navigator, kind: { deviceHelpImg, tipText = "" }, next, children }: ResetGuideProps) {
  const [isRead, setRead] = useState(false);
  return (
    <SettingsPage title={appText("添加设备")} navigator={navigator} className="guide">
      {deviceHelpImg && <Picture name={deviceHelpImg} />}
      <p>{appText(tipText)}</p>
      <button type="button" className="agree hit" aria-pressed={isRead} onClick={() => setRead(!isRead)}>
        <SelectionMark isSelected={isRead} />
        <span>{appText("我已经了解该设备使用方法")}</span>
      </button>
      <RoundTextButton title={appText("下一步")} disabled={!isRead} onPress={next} />
      {children}
    </SettingsPage>
  );
}
