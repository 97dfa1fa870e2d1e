import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { IconNameHeader } from "#app/automation/IconNameHeader";
import { openKeyIcons } from "#app/automation/openKeyIcons";
import { createRetrySafeConfigure } from "#app/automation/panel/createRetrySafeConfigure";
import { loadScreen } from "#app/automation/panel/loadPanel";
import { trackItemChanges } from "#app/automation/panel/trackItemChanges";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { type TerminalScreen, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import type { Fail } from "#app/communication/rest/Fetch";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameError } from "#app/widgets/inputs/nameRules";
import type { ScreenEditorInputs } from "./openScreens";
import { screenRulesOf } from "./screenRulesOf";

type Send = (ok: () => void, fail: Fail) => void;

/** Adds, edits or deletes a screen. */
export function ScreenAddEditPage({ navigator, panel: opened, screen }: PageProps & ScreenEditorInputs) {
  const panel = useLiveDevice(opened);
  const { rule, pictures, offeredIcons, captions, defaultIcon, hasUnsavedPrompt } = screenRulesOf(panel);
  const [typed, setName] = useState(screen?.screen_name ?? "");
  const [icon, setIcon] = useState(Number(screen?.screen_icon_id ?? defaultIcon));
  const [configure] = useState(createRetrySafeConfigure);
  const [versionToSend] = useState(() => trackItemChanges(screen));
  const { sendRequest, ...request } = useRequest();
  const { deviceKey } = panel;
  const submit = (send: Send) => sendRequest({ title: appText("加载中"), send, done: () => navigator.pop() });
  const command =
    (configuration: Fields): Send =>
    (ok, fail) =>
      configure(deviceKey, configuration, ok, fail);
  const screen_id = Number(screen?.screen_id);
  const find = (current: DeviceRecord) =>
    terminalScreens(current).find((candidate) => sameId(candidate.screen_id, screen_id));
  const save = () => {
    const screen_name = typed.trim();
    const error = nameError(rule, screen_name);
    if (error) return toastShow(error);
    const edited = { screen_name, screen_icon_id: icon };
    if (!screen) return submit(command({ cmd: "add_screen", ...edited }));
    submit((ok, fail) => {
      const update = (stored: TerminalScreen) => {
        const next = versionToSend(edited, stored);
        if (typeof next === "string") return fail(next);
        const { screen_name, screen_icon_id } = next;
        command({ cmd: "update_screen", screen_name, screen_icon_id, screen_id })(ok, fail);
      };
      loadScreen(deviceKey, find, update, fail);
    });
  };
  const { changed, page } = useEditorPage({
    navigator,
    save,
    request: { ...request, isBusy: hasUnsavedPrompt && request.isBusy },
  });
  const edit = (change: () => void) => {
    if (hasUnsavedPrompt) changed();
    change();
  };
  const choosePicture = () =>
    openKeyIcons(navigator, {
      imageArray: offeredIcons.map((id) => pictures[id]!),
      imageText: captions,
      selectedIndex: offeredIcons.indexOf(icon),
      callBack: (index) => edit(() => setIcon(offeredIcons[index]!)),
    });
  return (
    <SettingsPage title={appText(screen ? "修改屏幕" : "添加屏幕")} {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        <IconNameHeader
          picture={pictures[icon] ?? pictures[defaultIcon]!}
          choosePicture={choosePicture}
          name={typed}
          placeholder={appText("请输入名称")}
          rename={(name) => edit(() => setName(name))}
        />
      </EditableWhenReady>
      {screen && terminalScreens(panel).length > 1 && isCloudLogin() && (
        <DeleteButton title={appText("删除")} onPress={() => submit(command({ cmd: "delete_screen", screen_id }))} />
      )}
    </SettingsPage>
  );
}
