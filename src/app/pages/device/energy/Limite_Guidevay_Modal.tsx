import type { DialogField } from "#app/base/dialogForm";
import { appText } from "#app/translation/appText";
import { LimitDialog } from "#app/widgets/dialogs/LimitDialog";
import type { SettingDialogProps } from "#app/widgets/dialogs/ValueDialog";
import { powerLimit, toWatts } from "./powerLimit";

const [MAX_WATTS, MAX_KWH] = [7040, 123456.78];

const energyLimit: DialogField = {
  key: "limit_electricity",
  label: appText("用电量限值"),
  placeholder: `0-${MAX_KWH}`,
  maxLength: 9,
  keyboard: "default",
  read(text) {
    const energy = /^\d+(\.\d+)?$/.test(text) ? Number(text) : Number.NaN;
    if (!(energy <= MAX_KWH)) return undefined;
    // A small value must not be rounded to 0, which means no limit.
    return energy && Math.max(1, Math.round(energy * 100));
  },
  error: appText("请检查输入"),
};

/** Limits of a meter. Its energy limit is in hundredths of a kilowatt-hour. */
const LIMITS = {
  power: { field: powerLimit(MAX_WATTS), unit: "（W）", most: MAX_WATTS, typed: toWatts },
  electricity: {
    field: energyLimit,
    unit: "（kWh）",
    most: MAX_KWH,
    typed: (hundredths: unknown) => Number(hundredths ?? MAX_KWH * 100) / 100,
  },
};

interface MeterLimitProps extends SettingDialogProps {
  type: keyof typeof LIMITS;
}

/** Dialog for one limit of a meter; 0 means no limit. `values` and the result are in the meter's format. */
export function Limite_Guidevay_Modal({ type, values, ...setting }: MeterLimitProps) {
  const { field, unit, most, typed } = LIMITS[type];
  const fill = (title: string, limit: number) => ({ title: appText(title), values: { [field.key]: limit } });
  return (
    <LimitDialog
      title={appText("限值设置")}
      fields={[{ ...field, label: `${field.label}\n${appText(unit)}` }]}
      fills={[fill("使用默认值", most), fill("取消限制", 0)]}
      values={{ [field.key]: typed(values[field.key]) }}
      {...setting}
    />
  );
}
