import { NO_REPORTABLE_KEY_TEXT } from "#app/automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { Terminal } from "#app/automation/panel/Terminal";
import { TerminalReportKeys } from "#app/automation/panel/TerminalReportKeys";
import { appText } from "#app/translation/appText";

/** Shows the buttons of a seven-inch terminal. Those that report can be selected. */
export const LCDTouchControlForReport = (props: ReportKeysProps) => (
  <TerminalReportKeys {...props} failToast="" isRepeatable noScreenText={appText(NO_REPORTABLE_KEY_TEXT)}>
    {(plate) => <Terminal {...plate} />}
  </TerminalReportKeys>
);
