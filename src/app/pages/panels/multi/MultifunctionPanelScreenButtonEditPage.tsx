import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import { deleteKey, saveKey } from "#app/automation/panel/multifunctionCommands";
import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import {
  boundDevice,
  devicesForScreenType,
  firstSlotFor,
  keyAt,
  keyDeviceFields,
  keyTypeFor,
  placementError,
  screenOf,
} from "#app/catalogue/panels/multifunctionPanel";
import { AppData } from "#app/model/AppData";
import { findRecord, recordKey } from "#app/model/recordKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useModelEvents, useRecordRevision } from "#app/widgets/hooks/useModel";
import { nameRules } from "#app/widgets/inputs/nameRules";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { Slot } from "./openPanelKey";

type Slave = ReturnType<typeof devicesForScreenType>[number];

/** Edits a button that controls a lamp, a curtain or an air conditioner. */
export function MultifunctionPanelScreenButtonEditPage({ navigator, deviceKey, screenId, buttonId }: PageProps & Slot) {
  useRecordRevision(`d:${deviceKey}`);
  useModelEvents("device", "vdevice");
  const panel = AppData.deviceMap.get(deviceKey);
  const now = panel && screenOf(panel, screenId);
  // Shown if the screen is deleted in the meantime. The button can't be saved then.
  const [opened] = useState(now);
  const screen = now ?? opened;
  const [initialKey] = useState(() => keyAt(screen, buttonId));
  const [selectedKey, selectKey] = useState(() => {
    const device = boundDevice(initialKey);
    return device && recordKey(device);
  });
  const device = selectedKey === undefined ? undefined : (findRecord(selectedKey) as Slave | undefined);

  const findError = (next: HomeRecord) => {
    const type = keyTypeFor(next as Slave);
    if (type === undefined) return appText("暂不支持此设备类型");
    return screen && placementError(screen, buttonId, type);
  };
  const pick = (changed: () => void) =>
    panel &&
    screen &&
    openDeviceChoice(navigator, appText("选择设备"), {
      offered: () => devicesForScreenType(panel, screen.screen_name),
      selected: device ? [device] : [],
      isSingle: true,
      findError,
      done([next]) {
        changed();
        selectKey(recordKey(next!));
      },
    });
  return (
    <KeyEditor
      navigator={navigator}
      title={appText("配置按键")}
      // The name of the screen describes what its buttons control.
      initial={{ name: initialKey.button_name || screen?.screen_name || "" }}
      opened={initialKey}
      rule={nameRules.multifunctionKey}
      picture={device?.attachInfo?.iconStateOn ?? "power_off"}
      findError={() => (device ? findError(device) : appText("请选择一个设备"))}
      send={({ name, versionToSend }, ok, fail) => {
        const type = keyTypeFor(device!)!;
        const slot = { button_id: firstSlotFor(buttonId, type), button_type: type, button_name: name, button_icon: 0 };
        const key = { ...slot, ...keyDeviceFields(device!) };
        const onSaved = () => {
          toastShow(appText("更改成功"));
          ok();
        };
        saveKey(deviceKey, opened!, { key, versionToSend }, onSaved, fail);
      }}
      clear={{
        text: appText("清除按键配置"),
        send: (ok, fail) => deleteKey(deviceKey, opened!, buttonId, ok, fail),
      }}
    >
      {(changed) => (
        <div className="rows">
          <CommonCell_PTP
            title={appText("设备")}
            value={device?.alias}
            rightImage="common_click_right"
            clickAction={() => pick(changed)}
          />
        </div>
      )}
    </KeyEditor>
  );
}
