import { useState } from "react";
import type { DialogField } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import { appText } from "#app/translation/appText";
import { SwitchButton } from "#app/widgets/controls/SwitchButton";
import { LimitDialog } from "#app/widgets/dialogs/LimitDialog";
import type { SettingDialogProps } from "#app/widgets/dialogs/ValueDialog";
import { powerLimit, toWatts } from "./powerLimit";

/** The range of each limit, by supply voltage. The defaults are the maximum values. */
const SUPPLIES = {
  "220V": { over_voltage: [254, 264], under_voltage: [154, 176], over_power: 7040 },
  "110V": { over_voltage: [127, 132], under_voltage: [77, 88], over_power: 3520 },
} as const;
type Supply = keyof typeof SUPPLIES;

const volts = (key: string, label: string, [lowest, highest]: readonly [number, number]): DialogField => ({
  key,
  label: appText(label),
  unit: "V",
  placeholder: `${lowest}-${highest}`,
  maxLength: 3,
  keyboard: "default",
  read: integerParser(lowest, highest),
  error: appText("请检查输入"),
});

/**
 * Dialog for the limits at which a power monitor switches off its load. `values` and the result are in the format of
 * its configuration.
 */
export function Limite_Setting_Modal({ values, ...setting }: SettingDialogProps) {
  const over_voltage = values["over_voltage"] ?? 264;
  const under_voltage = values["under_voltage"] ?? 176;
  const [supply, setSupply] = useState<Supply>(Number(over_voltage) > 220 ? "220V" : "110V");
  const limits = SUPPLIES[supply];
  const defaults = {
    over_voltage: limits.over_voltage[1],
    under_voltage: limits.under_voltage[1],
    over_power: limits.over_power,
  };
  return (
    <LimitDialog
      title={appText("限值设置")}
      fields={[
        volts("over_voltage", "过压限值", limits.over_voltage),
        volts("under_voltage", "欠压限值", limits.under_voltage),
        { ...powerLimit(limits.over_power), unit: "W" },
      ]}
      fills={[{ title: appText("使用默认值"), values: defaults }]}
      values={{ over_voltage, under_voltage, over_power: toWatts(values["over_power"]) }}
      {...setting}
    >
      <div className="pair">
        {(Object.keys(SUPPLIES) as Supply[]).map((name) => (
          <SwitchButton key={name} name={name} status={name === supply} ClickCallBack={() => setSupply(name)} />
        ))}
      </div>
    </LimitDialog>
  );
}
