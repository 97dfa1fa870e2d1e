import type { ReportKeysProps } from "../../automation/panel/reportKeys";
import { Terminal } from "../../automation/panel/Terminal";
import { TerminalReportKeys } from "../../automation/panel/TerminalReportKeys";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";

/** The keys of a seven-inch terminal, of which those that report can be chosen. */
export const LCDTouchControlForReport = ({ device, ...choice }: ReportKeysProps) => (
  <TerminalReportKeys {...choice} panel={useLiveDevice(device)} failToast="" isRepeatable>
    {(plate) => <Terminal {...plate} />}
  </TerminalReportKeys>
);
