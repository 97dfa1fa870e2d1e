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
  /** The action that is selected in the form, or an error text. */
  action: Fields | string;
}

function Frame({ navigator, device: item, saveButton, form, action }: FrameProps) {
  const [limits, limit] = useState(() => limitsOf(item));
  const content = JSON.stringify([action, limits]);
  const [opened] = useState(content);
  const save = () => {
    if (typeof action === "string") return toastShow(action);
    saveButton(acting(item, action, limits));
    navigator.pop();
  };
  const { page } = useEditorPage({ navigator, isChanged: content !== opened, save });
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
      frame={(form, result) => <Frame {...props} form={form} action={result()} />}
    />
  );
}
