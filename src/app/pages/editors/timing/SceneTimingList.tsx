import { useState } from "react";
import {
  clockText,
  isTimer,
  repeatText,
  type TimingRow,
  toTimingRow,
  toTimingTrigger,
} from "#app/automation/timerText";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { Toggle } from "#app/widgets/controls/Toggle";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { openTimer } from "./openTimer";
import type { TimingListInputs } from "./openTimingList";
import { SunTimeRows } from "./SunTimeRows";
import { readSunTimes, type SunTimes, sunTriggers } from "./sunTimes";
import "./timing.css";

interface TimerProps {
  row: TimingRow;
  edit(): void;
  toggle(): void;
  remove(): void;
}

function Timer({ row, edit, toggle, remove }: TimerProps) {
  const time = clockText(row);
  const isOn = row.status === "start";
  return (
    <div className="row item">
      <button type="button" className={isOn ? "what" : "what stopped"} onClick={edit}>
        <b>{time}</b>
        <i className="one">{repeatText(row)}</i>
      </button>
      <Toggle label={time} isOn={isOn} onFlip={toggle} />
      <button type="button" className="del hit" aria-label={`${appText("删除")} ${time}`} onClick={remove}>
        <Picture name="common_delete" />
      </button>
    </div>
  );
}

/** The page with the timers of a scene or linkage. The caller gets the list when the user saves, and stores it. */
export function SceneTimingList({ navigator, timingArray, type, getTriggerArray }: PageProps & TimingListInputs) {
  const [rows, setRows] = useState(() => timingArray.filter(isTimer).map(toTimingRow));
  const [suns, setSuns] = useState(() => readSunTimes(timingArray.filter((trigger) => trigger.type === "sun")));

  const save = () => {
    const sunList = sunTriggers(suns);
    if (!sunList) return toastShow(appText("请选择城市"));
    getTriggerArray([...rows.map((row) => toTimingTrigger(row)), ...sunList]);
    navigator.pop();
  };
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(定时)页面，是否保存对此页面的修改？"),
    save,
  });
  const change = (next: TimingRow[]) => {
    setRows(next);
    changed();
  };
  const changeSuns = (next: SunTimes) => {
    setSuns(next);
    changed();
  };
  const put = (index: number, row: TimingRow) => change(Object.assign([...rows], { [index]: row }));
  const edit = (index: number) => openTimer(navigator, { timing: rows[index], getTiming: (row) => put(index, row) });

  const isEmpty = type === "scene" && rows.length === 0;
  return (
    <SettingsPage title={appText("定时")} className="timing" {...page}>
      {type !== "scene" && <SunTimeRows navigator={navigator} suns={suns} change={changeSuns} />}
      {isEmpty && <NoneInfoView imageSource="none_timing" info={appText("暂无定时")} />}
      <div className="rows">
        {rows.map((row, index) => (
          <Timer
            key={index}
            row={row}
            edit={() => edit(index)}
            toggle={() => put(index, { ...row, status: row.status === "start" ? "stop" : "start" })}
            remove={() => change(rows.filter((other) => other !== row))}
          />
        ))}
      </div>
      <RoundTextButton title={appText("添加")} onPress={() => edit(rows.length)} />
    </SettingsPage>
  );
}
