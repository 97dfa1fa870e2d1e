import { type ReactNode, useState } from "react";
import type { DeviceRecord, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toggleItem } from "#app/base/toggleItem";
import { REPORT_KEY } from "#app/catalogue/panels/keyTypes";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import type { KeyTouch } from "./KeyTile";
import { PanelCarousel } from "./PanelCarousel";
import { KEY_NOT_REPORTABLE_TEXT, ReportKeysFrame } from "./ReportKeysFrame";
import type { ReportKeysProps } from "./reportKeys";
import { type ShownScreen, useShownScreen } from "./useShownScreen";

interface TerminalReportKeysProps extends ReportKeysProps {
  home?: Id;
  /** Message if the configuration can't be loaded; "" for none. */
  failToast: string;
  /** Whether the user can retry. */
  isRepeatable: boolean;
  /** Shown instead of a panel that has no screen yet. Defaults to the empty panel. */
  noScreenText?: string;
  children(plate: ShownScreen & { panel: DeviceRecord; touch(key: TerminalKey): KeyTouch }): ReactNode;
}

/**
 * A panel with screens, on which the user selects buttons that trigger a linkage. Only buttons of the type "report" can
 * be selected.
 */
export function TerminalReportKeys(props: TerminalReportKeysProps) {
  const { device, home, selected, change, failToast, isRepeatable, noScreenText, children } = props;
  const panel = useLiveDevice(device);
  const { load, phase } = usePanelConfiguration(panel.deviceKey, { failToast });
  const shown = useShownScreen(panel, home);
  const [isMessageShown, setMessageShown] = useState(false);

  const touch = ({ button_id, button_type }: TerminalKey): KeyTouch => {
    if (!sameId(button_type, REPORT_KEY)) return { tap: () => setMessageShown(true), isPale: true };
    const code = Number(button_id);
    const isSelected = selected.includes(code);
    return {
      isSelected,
      tap: () => change(toggleItem(selected, code)),
    };
  };
  return (
    <ReportKeysFrame
      isLoading={phase === "loading"}
      retry={isRepeatable && phase === "failed" ? load : undefined}
      message={isMessageShown ? KEY_NOT_REPORTABLE_TEXT : undefined}
      close={() => setMessageShown(false)}
    >
      {noScreenText && phase === "loaded" && !shown.screen ? (
        <NoneInfoView imageSource="home_none_device" info={noScreenText} />
      ) : (
        <PanelCarousel>{children({ panel, ...shown, touch })}</PanelCarousel>
      )}
    </ReportKeysFrame>
  );
}
