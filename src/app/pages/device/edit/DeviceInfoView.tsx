import { useState } from "react";
import type { HomeRecord } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { type EditedRecord, hasEnergyClass, hasPushRules } from "../../../catalogue/kindGroups";
import { type PageProps, settingsViews } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { SettingsPage } from "../../../widgets/frames/SettingsPage";
import { EditPage } from "../../../widgets/hooks/useDeviceConfigSave";
import { useRequest } from "../../../widgets/hooks/useRequest";
import { DeviceEditInfoView } from "./DeviceEditInfoView";
import { useLiveRecord } from "./useLiveRecord";
import { useSaves } from "./useSaves";
import "./edit.css";

const nothing = () => {};

/** A device's own page: what it is, what can be done with it, and the settings of its kind. */
export function DeviceInfoView({ navigator, route }: PageProps) {
  const record = useLiveRecord(route.data as HomeRecord);
  const { ask, cover } = useRequest();
  const [isSaveShown, showSave] = useState(true);
  const { save, saveAll } = useSaves(ask, () => navigator.remove(route));

  const { configComponent, isShowSaveBtn = false } = record.attachInfo ?? {};
  const views = [
    configComponent,
    hasPushRules(record) && "AlarmConfigListView",
    hasEnergyClass(record) && "ChooseDeviceClass",
  ].filter((name) => typeof name === "string");
  // What isn't there yet can't be saved.
  const canSave = isShowSaveBtn && (!configComponent || settingsViews.has(configComponent));
  const pressSave = () => {
    const { offline, offlineState }: EditedRecord = record;
    if (offline || offlineState) toastShow(appText("设备已离线，检查连接后重试"));
    else saveAll();
  };
  return (
    <SettingsPage
      title={appText("编辑设备")}
      navigator={navigator}
      act={canSave && isSaveShown ? pressSave : undefined}
      className="editdevice"
    >
      <DeviceEditInfoView data={record} isShowInfo={!configComponent} navigator={navigator} route={route} ask={ask} />
      <EditPage value={{ save }}>
        <div className="config">
          {views.map((name) => {
            const SettingsView = settingsViews.get(name);
            return (
              <SettingsView
                key={name}
                deviceData={record}
                navigator={navigator}
                onFocusAction={nothing}
                functionCallBack={nothing}
                controlRightBtnHidden={showSave}
              />
            );
          })}
        </div>
      </EditPage>
      {cover}
    </SettingsPage>
  );
}
