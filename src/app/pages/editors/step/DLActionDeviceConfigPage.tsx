import { type ReactNode, useState } from "react";
import { DateConditionView } from "#app/automation/DateConditionView";
import type { DateCondition } from "#app/automation/dateCondition";
import { type SceneListItem, sceneBlockOf } from "#app/automation/editorItem";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { actionForms, type PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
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

interface FrameProps extends PageProps, DeviceActionInputs {
  form: ReactNode;
  /** Returns the action that is selected in the form, or an error text. */
  result(): Fields | string;
  isActionChanged: boolean;
}

function Frame({ navigator, device: item, saveButton, form, result, isActionChanged }: FrameProps) {
  const [opened] = useState(() => limitsOf(item));
  const [limits, limit] = useState(opened);
  const save = () => {
    const action = result();
    if (typeof action === "string") return toastShow(action);
    saveButton(acting(item, action, limits));
    navigator.pop();
  };
  const isChanged = isActionChanged || JSON.stringify(limits) !== JSON.stringify(opened);
  const { page } = useEditorPage({ navigator, isChanged, save });
  return (
    <SettingsPage title={appText("设置")} className="deviceaction" {...page}>
      <h2 className="cap">{item.name}</h2>
      <div className="rows">{form}</div>
      <DateConditionView navigator={navigator} dateCondition={limits} saveAction={limit} />
    </SettingsPage>
  );
}

/**
 * The page for the action of one device in a step, with the form of its kind and the days and hours to which the action
 * is limited.
 */
export function DLActionDeviceConfigPage(props: PageProps & DeviceActionInputs) {
  const { device: item } = props;
  const { showAlert, actionComponent } = sceneBlockOf(item);
  const Form = actionForms.get((showAlert && actionComponent) || "DLActionCommonView");
  return (
    <Form
      device={item.deviceModel}
      func={item.function}
      isPage
      frame={(form, result, isChanged) => (
        <Frame {...props} form={form} result={result} isActionChanged={isChanged()} />
      )}
    />
  );
}
