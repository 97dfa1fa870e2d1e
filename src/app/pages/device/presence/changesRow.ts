import { appText } from "#app/translation/appText";
import type { Setting } from "#app/widgets/lists/SettingRow";

/** Whether a sensor tells of people at once, and not only now and then. */
export const changesRow = (label: string): Setting => ({
  label,
  key: "report_people_step",
  flip: [0, 1],
  text: (step) => appText(step === 0 ? "关" : "开"),
});
