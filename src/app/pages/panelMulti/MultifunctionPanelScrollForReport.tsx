import { useState } from "react";
import {
  MultifunctionPanelSingleScreenButton,
  MultifunctionPlate,
  ScreenKeys,
} from "../../automation/panel/MultifunctionPlate";
import { isCloudLogin } from "../../base/flags";
import type { DeviceRecord } from "../../base/records";
import { keyAt, keyCode, type PanelScreen, REPORT_KEY, typeOf } from "../../catalogue/multifunctionPanel";
import { appText } from "../../translation/appText";
import { PopUpBoxSingleModelForReport } from "../../widgets/dialogs/PopUpBox";
import { MultifunctionScreens } from "./MultifunctionScreens";
import { useScreens } from "./useScreens";
import "./panelMulti.css";

interface ReportKeysProps {
  device: DeviceRecord;
  /** The codes of the chosen keys, in the order in which they were chosen. */
  chosen: readonly number[];
  change(codes: number[]): void;
}

/** The screens of a multifunction panel; those keys can be chosen that report. */
export function MultifunctionPanelScrollForReport({ device, chosen, change }: ReportKeysProps) {
  const { panel, isLoaded, hasFailed, load } = useScreens(device);
  const [isRefused, refuse] = useState(false);

  const toggle = (code: number) =>
    change(chosen.includes(code) ? chosen.filter((other) => other !== code) : [...chosen, code]);
  const key = (screen: PanelScreen, slot: number, form: string) => {
    const reports = typeOf(keyAt(screen, slot)) === REPORT_KEY;
    const code = keyCode(screen, slot);
    return (
      <MultifunctionPanelSingleScreenButton
        screen={screen}
        slot={slot}
        form={reports ? form : `${form} pale`}
        isChosen={reports ? chosen.includes(code) : undefined}
        tap={() => (reports ? toggle(code) : refuse(true))}
      />
    );
  };
  if (isCloudLogin() && !isLoaded && !hasFailed) {
    return (
      <div className="reportscreens">
        <span className="turn" role="status" aria-label={appText("正在加载")} />
      </div>
    );
  }
  return (
    <div className="reportscreens">
      {hasFailed && (
        <button type="button" onClick={load}>
          {appText("点击此处刷新")}
        </button>
      )}
      <MultifunctionScreens panel={panel} isLoaded={isLoaded}>
        {(screen) => (
          <MultifunctionPlate
            key={screen.screen_id}
            bar={<MultifunctionPanelSingleScreenButton screen={screen} tap={() => refuse(true)} />}
          >
            <ScreenKeys screen={screen}>{(slot, form) => key(screen, slot, form)}</ScreenKeys>
          </MultifunctionPlate>
        )}
      </MultifunctionScreens>
      <PopUpBoxSingleModelForReport
        visible={isRefused}
        tipMessage={appText("当前按键不可用于上报，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键")}
        buttonAction={() => refuse(false)}
      />
    </div>
  );
}
