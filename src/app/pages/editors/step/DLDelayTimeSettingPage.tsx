import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import type { DelayInputs } from "./openDelay";
import "./step.css";

/** The text fields of a delay, with the number of seconds per unit. */
const PARTS = [
  { unit: "时", seconds: 3600, most: 24, maxLength: 2, error: "时输入最大不能超过24" },
  { unit: "分", seconds: 60, most: 59, maxLength: 2, error: "分输入最大不能超过60" },
  { unit: "秒", seconds: 1, most: 59, maxLength: 15, error: "秒输入最大不能超过60" },
] as const;

function textsOf(time: number): string[] {
  const hours = Math.floor(time / 3600);
  return [hours, Math.floor((time - hours * 3600) / 60), time % 60].map((part) => String(part));
}

/** The page on which the user sets the delay of a step. */
export function DLDelayTimeSettingPage({ navigator, time, reloadAction }: PageProps & DelayInputs) {
  const [texts, setTexts] = useState(() => textsOf(time));
  const save = () => {
    blurTextField();
    const invalid = PARTS.findLast(({ most }, index) => Number(texts[index]) > most);
    if (invalid) return toastShow(appText(invalid.error));
    reloadAction(PARTS.reduce((sum, { seconds }, index) => sum + seconds * Number(texts[index]), 0));
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("延时设置")} navigator={navigator} onAction={save} className="stepdelay">
      <h2 className="cap">{appText("当前延时时间") + appText("：")}</h2>
      {/* Select the old text on focus, so that typing replaces it: digits after a 0 would be wrong. */}
      <div className="row" onFocus={({ target }) => (target as HTMLInputElement).select()}>
        {PARTS.map(({ unit, most, maxLength }, index) => (
          // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
          <label key={unit}>
            <Text_Input
              keyboardType="numeric"
              placeholder={`0~${most}`}
              maxLength={maxLength}
              message={texts[index]!}
              onValueChanged={(text) => setTexts(texts.with(index, text.replace(/\D/g, "")))}
            />
            <span>{textInContext("delay", unit)}</span>
          </label>
        ))}
      </div>
    </SettingsPage>
  );
}
