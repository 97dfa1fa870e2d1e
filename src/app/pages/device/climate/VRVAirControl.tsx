import { useState } from "react";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { climateWord } from "#app/catalogue/climateWords";
import { fullUnitStatus, type ModeConflictTexts, modeConflictText, switchRefusal } from "#app/model/vrvStatus";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ClimatePanel } from "./ClimatePanel";
import { climateWordOptions, modeButton, speedButton, stepButtons } from "./roundButtons";

const LOWEST = 16;
const HIGHEST = 30;

const REFUSALS: ModeConflictTexts = {
  heat: [
    "处于制冷状态，请关闭后，再选择制热",
    "处于制冷状态，请全部关闭后，再选择制热",
    "等处于制冷状态，请全部关闭后，再选择制热",
  ],
  cold: [
    "处于制热状态，请关闭后，再选择制冷",
    "处于制热状态，请全部关闭后，再选择制冷",
    "等处于制热状态，请全部关闭后，再选择制冷",
  ],
};

type BlockableMode = keyof ModeConflictTexts;

/** Toasts if the units that blocked a mode were switched off after the list of modes was opened. */
const FORMERLY_BLOCKED_TOASTS: Record<BlockableMode, string> = {
  heat: "存在其他设备处于制冷状态，请全部关闭后，再选择制热",
  cold: "存在其他设备处于制热状态，请全部关闭后，再选择制冷",
};

/**
 * Control view for an indoor unit of a multi-split air conditioner, which is controlled by its master. The values
 * change only when the master reports them.
 */
export function VRVAirControl({ data }: ControlViewProps<VdeviceRecord>) {
  const entry = fullUnitStatus(data);
  const { slave_switch, slave_mode, slave_speed, slave_temperature } = entry;
  const commandWith = (changes: Fields): Fields => ({ slave_status: [{ ...entry, ...changes }] });

  const reasonFor = (mode: string) => modeConflictText(data, mode, REFUSALS);
  const findBlockedMode = () => (["heat", "cold"] as const).find(reasonFor);
  /** The mode that was blocked when the list of modes was opened. Its reason is updated with the other units. */
  const [blockedMode, setBlockedMode] = useState<BlockableMode>();
  const modes = climateWordOptions(["cold", "heat", "wind", "dry"]).map((choice) =>
    choice.value === blockedMode ? { ...choice, blocked: reasonFor(blockedMode) ?? "" } : choice,
  );
  const setMode = (mode: string) => {
    // Another unit may have been switched on since the list was opened.
    const isBlocked = mode === blockedMode || mode === findBlockedMode();
    if (!isBlocked) return commandWith({ slave_mode: mode });
    toastShow(reasonFor(mode) ?? appText(FORMERLY_BLOCKED_TOASTS[mode as BlockableMode]));
    return undefined;
  };
  const powerCommand = () => {
    const error = switchRefusal(data);
    if (!error) return commandWith({ slave_switch: !slave_switch });
    toastShow(error);
    return undefined;
  };
  return (
    <ClimatePanel
      record={data}
      readings={{
        small: [
          { name: appText("模式"), value: climateWord(slave_mode) },
          { name: appText("风速"), value: climateWord(slave_speed) },
        ],
        large: [{ name: appText("设定温度"), value: slave_temperature, unit: appText("℃") }],
      }}
      buttons={[
        stepButtons({
          target: Number(slave_temperature),
          range: [LOWEST, HIGHEST],
          // A target temperature outside the range is set to the nearest limit.
          set: (target) => commandWith({ slave_temperature: Math.min(Math.max(target, LOWEST), HIGHEST) }),
          powerCommand,
        }),
        [
          modeButton({
            choices: modes,
            current: climateWord(slave_mode),
            open: () => setBlockedMode(findBlockedMode()),
            command: setMode,
          }),
          undefined,
          speedButton(["high", "middle", "low"], slave_speed, (speed) => commandWith({ slave_speed: speed })),
        ],
      ]}
    />
  );
}
