import { type CSSProperties, useState } from "react";
import { loadPanel, loadScreen } from "#app/automation/panel/loadPanel";
import { refreshPanelConfig } from "#app/automation/panel/refreshPanelConfig";
import { trackItemChanges } from "#app/automation/panel/trackItemChanges";
import { UnconfirmedAdds } from "#app/automation/UnconfirmedAdds";
import type { DeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  canAddScreen,
  currentScreen,
  devicesForScreen,
  findScreenDevice,
  freeScreenId,
  type LcdScreen,
  type ScreenDevice,
  screensOf,
  toScreenDevice,
} from "#app/catalogue/panels/lcdPanel";
import { configurationLCDInfoFunction } from "#app/communication/requests/DeviceOperationRequest";
import { findPanel } from "#app/model/findPanel";
import { recordKey } from "#app/model/recordKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameError, nameRules } from "#app/widgets/inputs/nameRules";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { writeDeviceScreenCommand } from "./lcdCommands";
import type { DeviceScreenInputs } from "./openLcdPages";

const isSame = (a: ScreenDevice, b: ScreenDevice | undefined): boolean =>
  a.screen_deviceKey === b?.screen_deviceKey &&
  (a.screen_vrv_slave_addr === undefined ||
    (sameId(a.screen_vrv_slave_addr, b?.screen_vrv_slave_addr) &&
      sameId(a.screen_vrv_slave_outdoor_addr, b?.screen_vrv_slave_outdoor_addr)));

/** Looks like a value in a row. Phones zoom in on text fields with a font below 16 px. */
const PLAIN: CSSProperties = { flex: 1, background: "none", fontSize: "max(16px, var(--fs-4))", textAlign: "right" };

/** Edits a screen that controls a single device: its name and its device. */
export function SpecialScreenConfigDev({ navigator, panel, screen, isNew }: PageProps & DeviceScreenInputs) {
  const [name, setName] = useState(screen.screen_name ?? "");
  const [selected, select] = useState(() => findScreenDevice(screen));
  const [offered] = useState(() => devicesForScreen(panel, screen.screen_type));
  const [versionToSend] = useState(() => trackItemChanges(screen));
  const { sendRequest, ...request } = useRequest();
  const { deviceKey } = panel;
  const [unconfirmedAdds] = useState(
    () =>
      new UnconfirmedAdds<LcdScreen, LcdScreen>(
        () => screensOf(findPanel(deviceKey)!).map((stored) => [String(stored.screen_id), stored]),
        (stored, sent) => stored.screen_name === sent.screen_name && isSame(sent, stored),
      ),
  );
  const save = () => {
    const error = nameError(nameRules.specialScreen, name.trim() && name);
    if (error) return toastShow(error);
    if (!selected) return toastShow(appText("请选择一个设备"));
    const edited = { ...screen, screen_name: name, ...selected };
    sendRequest({
      title: appText("保存中"),
      delay: 1000,
      send(ok, fail) {
        const write = (isAdded: boolean, next: LcdScreen, failed = fail) => {
          const configuration = writeDeviceScreenCommand(isAdded, next, findScreenDevice(next) ?? selected);
          configurationLCDInfoFunction({ deviceKey, configuration }, ok, failed);
        };
        const change = (stored: LcdScreen) => {
          const next = versionToSend(edited, stored);
          if (typeof next === "string") fail(next);
          else write(false, next as LcdScreen);
        };
        const add = (current: DeviceRecord) => {
          const added = unconfirmedAdds.outcome();
          if (!added && !canAddScreen(current)) return fail(appText("屏幕已满"));
          const next = { ...edited, screen_id: added?.screen_id ?? freeScreenId(current) };
          write(!added, next, unconfirmedAdds.begin(next, fail));
        };
        if (isNew) loadPanel(deviceKey, add, fail);
        else loadScreen(deviceKey, (current) => currentScreen(current, screen), change, fail);
      },
      okToast: appText("保存成功"),
      done: () => navigator.pop(),
      // Perhaps only the reply was lost: then the previous page must show the new configuration.
      failed: () => refreshPanelConfig(deviceKey),
    });
  };
  const isChanged = name !== (screen.screen_name ?? "") || (selected !== undefined && !isSame(selected, screen));
  const { page } = useEditorPage({ navigator, isChanged, save, request });
  return (
    <SettingsPage title={appText("选择设备")} {...page}>
      <div className="rows">
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control */}
        <label className="row">
          <span>{appText("名称")}</span>
          <Text_Input message={name} onValueChanged={setName} customStyle={PLAIN} />
          <Picture name="common_edit" className="go" />
        </label>
      </div>
      {offered.length > 0 ? (
        <div className="rows">
          {offered.map((record) => {
            const device = toScreenDevice(record);
            return (
              <CommonCell_PTP
                key={recordKey(record)}
                cHeight={60}
                leftImage={record.attachInfo?.iconStateOn}
                leftLook="plain"
                title={record.alias}
                isSelected={isSame(device, selected)}
                clickAction={() => select(device)}
              />
            );
          })}
        </div>
      ) : (
        <NoneInfoView imageSource="home_none_device" info={appText("没有设备供选择")} />
      )}
    </SettingsPage>
  );
}
