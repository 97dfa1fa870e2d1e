import { useState } from "react";
import { FourInchPlate } from "../../automation/panel/FourInchPlate";
import { NOT_THIS_KEY, ReportKeysFrame } from "../../automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "../../automation/panel/reportKeys";
import { Wall } from "../../automation/panel/Wall";
import type { Id } from "../../base/records";
import { sameId } from "../../base/sameId";
import { fourInchForm, HOME_SCREEN } from "../../catalogue/fourInch";
import { REPORT, type TerminalKey } from "../../catalogue/terminalPanel";
import { appText } from "../../translation/appText";
import { useConfiguration } from "../../widgets/hooks/useConfiguration";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";

/** A four-inch screen; those keys can be chosen that report. */
export function FourInchForReport({ device, chosen, change }: ReportKeysProps) {
  const panel = useLiveDevice(device);
  const { tellsFailure } = fourInchForm(panel);
  const { load, phase } = useConfiguration(panel.deviceKey, { failToast: tellsFailure ? appText("获取数据失败") : "" });
  const [screenId, choose] = useState<Id>(HOME_SCREEN);
  const [isRefused, refuse] = useState(false);

  const touch = ({ button_id, button_type }: TerminalKey) => {
    if (!sameId(button_type, REPORT)) return { tap: () => refuse(true), isPale: true };
    const code = Number(button_id);
    const isChosen = chosen.includes(code);
    return {
      isChosen,
      tap: () => change(isChosen ? chosen.filter((other) => other !== code) : [...chosen, code]),
    };
  };
  return (
    <ReportKeysFrame
      isLoading={phase === "loading"}
      retry={tellsFailure && phase === "failed" ? load : undefined}
      told={isRefused ? NOT_THIS_KEY : undefined}
      close={() => refuse(false)}
    >
      <Wall>
        <FourInchPlate panel={panel} screenId={screenId} choose={choose} touch={touch} />
      </Wall>
    </ReportKeysFrame>
  );
}
