import { useState } from "react";
import { NOT_THIS_KEY, ReportKeysFrame } from "../../automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "../../automation/panel/reportKeys";
import { Terminal } from "../../automation/panel/Terminal";
import { Wall } from "../../automation/panel/Wall";
import { sameId } from "../../base/sameId";
import { REPORT } from "../../catalogue/terminalPanel";
import { useConfiguration } from "../../widgets/hooks/useConfiguration";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";

/** The keys of a seven-inch terminal, of which those that report can be chosen. */
export function LCDTouchControlForReport({ device, chosen, change }: ReportKeysProps) {
  const panel = useLiveDevice(device);
  const { phase, load } = useConfiguration(panel.deviceKey, { failToast: "" });
  const [isRefused, refuse] = useState(false);
  const toggle = (id: number) => change(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]);
  return (
    <ReportKeysFrame
      isLoading={phase === "loading"}
      retry={phase === "failed" ? load : undefined}
      told={isRefused ? NOT_THIS_KEY : undefined}
      close={() => refuse(false)}
    >
      <Wall>
        <Terminal
          panel={panel}
          touch={({ button_type, button_id }) => {
            const id = Number(button_id);
            return sameId(button_type, REPORT)
              ? { tap: () => toggle(id), isChosen: chosen.includes(id) }
              : { tap: () => refuse(true), isPale: true };
          }}
        />
      </Wall>
    </ReportKeysFrame>
  );
}
