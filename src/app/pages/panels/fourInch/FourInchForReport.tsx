import { FourInchFace } from "#app/automation/panel/FourInchFace";
import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { TerminalReportKeys } from "#app/automation/panel/TerminalReportKeys";
import { HOME_SCREEN } from "#app/catalogue/panels/fourInch";
import { appText } from "#app/translation/appText";

/** Shows the buttons of a four-inch screen. Those that report can be selected. */
export function FourInchForReport(props: ReportKeysProps) {
  const { showsLoadError } = props.device.attachInfo!.fourInch!;
  return (
    <TerminalReportKeys
      {...props}
      home={HOME_SCREEN}
      failToast={showsLoadError ? appText("获取数据失败") : ""}
      isRepeatable={showsLoadError}
    >
      {({ screen, ...plate }) => <FourInchFace {...plate} screenId={screen?.screen_id ?? HOME_SCREEN} />}
    </TerminalReportKeys>
  );
}
