import { useState } from "react";
import {
  MultifunctionFace,
  MultifunctionPanelSingleScreenButton,
  ScreenKeys,
} from "#app/automation/panel/MultifunctionFace";
import { KEY_NOT_REPORTABLE_TEXT, ReportKeysFrame } from "#app/automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { isCloudLogin } from "#app/base/flags";
import { toggleItem } from "#app/base/toggleItem";
import { REPORT_KEY } from "#app/catalogue/panels/keyTypes";
import { keyAt, keyCode, type PanelScreen, typeOf } from "#app/catalogue/panels/multifunctionPanel";
import { MultifunctionScreens } from "./MultifunctionScreens";
import { useScreens } from "./useScreens";

/** Shows the screens of a multifunction panel. Buttons that report can be selected. */
export function MultifunctionPanelScrollForReport({ device, selected, change }: ReportKeysProps) {
  const { panel, isLoaded, hasFailed, load } = useScreens(device);
  const [isRejected, setRejected] = useState(false);

  const toggle = (code: number) => change(toggleItem(selected, code));
  const key = (screen: PanelScreen, slot: number, sizeClass: string) => {
    const reports = typeOf(keyAt(screen, slot)) === REPORT_KEY;
    const code = keyCode(screen, slot);
    return (
      <MultifunctionPanelSingleScreenButton
        screen={screen}
        slot={slot}
        sizeClass={reports ? sizeClass : `${sizeClass} pale`}
        isSelected={reports ? selected.includes(code) : undefined}
        tap={() => (reports ? toggle(code) : setRejected(true))}
      />
    );
  };
  return (
    <ReportKeysFrame
      isLoading={isCloudLogin() && !isLoaded && !hasFailed}
      retry={hasFailed ? load : undefined}
      message={isRejected ? KEY_NOT_REPORTABLE_TEXT : undefined}
      close={() => setRejected(false)}
    >
      <MultifunctionScreens panel={panel} isLoaded={isLoaded}>
        {(screen) => (
          <MultifunctionFace
            key={screen.screen_id}
            bar={<MultifunctionPanelSingleScreenButton screen={screen} tap={() => setRejected(true)} />}
          >
            <ScreenKeys screen={screen}>{(slot, sizeClass) => key(screen, slot, sizeClass)}</ScreenKeys>
          </MultifunctionFace>
        )}
      </MultifunctionScreens>
    </ReportKeysFrame>
  );
}
