import { useRef } from "react";
import type { PageProps } from "#app/navigation/screenRegistries";
import { WRITE_DELAY_MS } from "#app/pages/device/updateDeviceField";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { AlarmTemperatureRangeView } from "./AlarmTemperatureRangeView";
import { type AlarmConfigItem, createRule } from "./alarmConfig";
import { changeRules } from "./changeRules";
import type { AlarmConfigInputs } from "./openAlarmConfig";
import "./pushRules.css";

/** Adds, edits or deletes a rule. */
export function AlarmConfigPage({
  navigator,
  typeInfo,
  fun,
  deviceAlarmConfig,
  index = -1,
  deviceKey,
}: PageProps & AlarmConfigInputs) {
  const { sendRequest, loadingOverlay } = useRequest();
  const editor = useRef<{ clickSave(): void }>(null);
  const closePage = () => navigator.pop();

  const write = (next?: AlarmConfigItem) =>
    sendRequest({
      delay: WRITE_DELAY_MS,
      send: (ok, fail) => changeRules(deviceKey, { old: deviceAlarmConfig[index], index, next }, ok, fail),
      okToast: appText("设置成功"),
      done: closePage,
      failed: closePage,
    });
  return (
    <SettingsPage title={appText("推送设置")} navigator={navigator} onAction={() => editor.current?.clickSave()}>
      <AlarmTemperatureRangeView
        ref={editor}
        func={fun}
        unit={appText("℃")}
        saveAction={(bounds) => write(createRule(bounds))}
      />
      {typeInfo === 1 && (
        <RoundTextButton
          title={appText("删除")}
          onPress={() => write()}
          customStyle={{ background: "var(--danger)" }}
        />
      )}
      {loadingOverlay}
    </SettingsPage>
  );
}
