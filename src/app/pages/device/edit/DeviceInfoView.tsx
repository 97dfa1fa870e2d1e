import { useState } from "react";
import { noop } from "#app/base/noop";
import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { type EditedRecord, hasEnergyClassView, hasPushRules } from "#app/catalogue/kindGroups";
import { isOffline } from "#app/model/isOffline";
import { type PageProps, settingsViews } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useOnDeviceRemoved } from "#app/widgets/hooks/useOnDeviceRemoved";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { DeviceEditInfoView } from "./DeviceEditInfoView";
import { leaveDeleted } from "./leaveEditPage";
import { useLiveRecord } from "./useLiveRecord";
import { useSettingsSaves } from "./useSettingsSaves";
import "./edit.css";

/** Edit page of a device: its details, its actions, and the settings of its kind. */
export function DeviceInfoView({ navigator, route }: PageProps) {
  const record = useLiveRecord(route.data as HomeRecord);
  const { sendRequest, loadingOverlay, isBusy } = useRequest();
  const [isSaveShown, showSave] = useState(true);
  const { save, saveAll } = useSettingsSaves(sendRequest, () => navigator.pop());
  useOnDeviceRemoved((record as EditedRecord).deviceKey, () => {
    // A deletion on this page has its own toast, and the user may have opened another page since then.
    if (!isBusy) {
      toastShow(appText("该设备已被删除"));
      navigator.popToRoute(route);
    }
    leaveDeleted(navigator, route, record);
  });

  const { configComponent, isShowSaveBtn = false } = record.attachInfo ?? {};
  const views = [
    configComponent,
    hasPushRules(record) && "AlarmConfigListView",
    hasEnergyClassView(record) && "ChooseDeviceClass",
  ].filter((name) => typeof name === "string");
  const pressSave = () => {
    if (isOffline(record, "offline") || isOffline(record)) toastShow(appText("设备已离线，检查连接后重试"));
    else saveAll();
  };
  const { changed, page } = useEditorPage({ navigator, save: pressSave });
  return (
    <SettingsPage
      title={appText("编辑设备")}
      {...page}
      onAction={isShowSaveBtn && isSaveShown ? pressSave : undefined}
      className="editdevice"
    >
      <DeviceEditInfoView
        data={record}
        isShowInfo={!configComponent}
        navigator={navigator}
        route={route}
        sendRequest={sendRequest}
      />
      <EditPage value={{ save, changed }}>
        <div className="config">
          {views.map((name) => {
            const SettingsView = settingsViews.get(name);
            return (
              <SettingsView
                key={name}
                deviceData={record}
                navigator={navigator}
                onFocusAction={noop}
                functionCallBack={noop}
                controlRightBtnHidden={showSave}
              />
            );
          })}
        </div>
      </EditPage>
      {loadingOverlay}
    </SettingsPage>
  );
}
