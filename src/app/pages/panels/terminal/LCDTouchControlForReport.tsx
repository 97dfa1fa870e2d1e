import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { Terminal } from "#app/automation/panel/Terminal";
import { TerminalReportKeys } from "#app/automation/panel/TerminalReportKeys";

/** The keys of a seven-inch terminal, of which those that report can be chosen. */
export const LCDTouchControlForReport = (props: ReportKeysProps) => (
  <TerminalReportKeys {...props} failToast="" isRepeatable>
    {(plate) => <Terminal {...plate} />}
  </TerminalReportKeys>
);
