import { useState } from "react";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import { Wheels } from "#app/widgets/inputs/Wheels";
import type { ZoneDelayInputs } from "./openZoneDelay";
import "./zoneEditor.css";

const COLUMNS = ["分", "秒"].map((unit) => ({ label: unit, unit, items: numberTexts(0, 59) }));

/** The page on which the user sets the delay of a zone. */
export function SecurityLinkageDelayTime({
  navigator,
  minuteValue,
  secondValue,
  settingDelayTime,
}: PageProps & ZoneDelayInputs) {
  const [chosen, setChosen] = useState([String(minuteValue), String(secondValue)]);
  const save = () => {
    settingDelayTime(Number(chosen[0]), Number(chosen[1]));
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("设置延时时间")} navigator={navigator} onAction={save} className="zonedelay">
      <Wheels columns={COLUMNS} selected={chosen} onTurn={setChosen} />
      <p>{appText("布防后，联动关系将在设置延时的时间后生效")}</p>
      <p>{appText("告警延时时间与此延时时间相同")}</p>
    </SettingsPage>
  );
}
