import { appText } from "#app/translation/appText";
import type { Setting } from "#app/widgets/lists/SettingRow";

/** Returns the row that sets whether a sensor reports people immediately, and not only in intervals. */
export const immediateReportRow = (label: string): Setting => ({
  label,
  key: "report_people_step",
  toggleValues: [0, 1],
  text: (step) => appText(step === 0 ? "关" : "开"),
});
