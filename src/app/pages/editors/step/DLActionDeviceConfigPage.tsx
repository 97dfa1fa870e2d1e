import { useState } from "react";
import { DateConditionView } from "#app/automation/DateConditionView";
import type { DateCondition } from "#app/automation/dateCondition";
import { type SceneListItem, sceneBlockOf } from "#app/automation/editorItem";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { actionForms, type PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import type { DeviceActionInputs } from "./openDeviceAction";
import "./step.css";

const limitsOf = ({ dlActionCron: cron, dlActionTime: time }: SceneListItem): DateCondition => ({
  ...(cron && { cron }),
  ...(time && { time }),
});

function acting(item: SceneListItem, action: Fields, { cron, time }: DateCondition): SceneListItem {
  const { dlActionCron: _cron, dlActionTime: _time, ...rest } = item;
  return { ...rest, function: action, ...(cron && { dlActionCron: cron }), ...(time && { dlActionTime: time }) };
}

/**
 * The page for the action of one device in a step, with the form of its kind and the days and hours to which the action
 * is limited.
 */
export function DLActionDeviceConfigPage({ navigator, device: item, saveButton }: PageProps & DeviceActionInputs) {
  const [limits, limit] = useState(() => limitsOf(item));
  const { showAlert, actionComponent } = sceneBlockOf(item);
  const Form = actionForms.get((showAlert && actionComponent) || "DLActionCommonView");
  const save = (action: Fields | string) => {
    if (typeof action === "string") return toastShow(action);
    saveButton(acting(item, action, limits));
    navigator.pop();
  };
  return (
    <Form
      device={item.deviceModel}
      func={item.function}
      isPage
      frame={(form, result) => (
        <SettingsPage
          title={appText("设置")}
          navigator={navigator}
          onAction={() => save(result())}
          className="deviceaction"
        >
          <h2 className="cap">{item.name}</h2>
          <div className="rows">{form}</div>
          <DateConditionView navigator={navigator} dateCondition={limits} saveAction={limit} />
        </SettingsPage>
      )}
    />
  );
}
