import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { Terminal } from "#app/automation/panel/Terminal";
import { TerminalReportKeys } from "#app/automation/panel/TerminalReportKeys";

/** Shows the buttons of a seven-inch terminal. Those that report can be selected. */
export const LCDTouchControlForReport = (props: ReportKeysProps) => (
  <TerminalReportKeys {...props} failToast="" isRepeatable>
    {(plate) => <Terminal {...plate} />}
  </TerminalReportKeys>
);
