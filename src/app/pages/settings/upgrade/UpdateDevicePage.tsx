import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { toggleItem } from "#app/base/toggleItem";
import { type FirmwareUpdates, getDevicePromotion } from "#app/communication/requests/DeviceRequests";
import { client } from "#app/communication/sync/broker";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { RetryView } from "#app/widgets/frames/RetryView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useCollapsibleSections } from "#app/widgets/hooks/useCollapsibleSections";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import {
  affectedDevices,
  sendUpgradeCommands,
  type UpgradeSection,
  updateCheckRequest,
  upgradeSections,
} from "./upgradeSections";
import "./upgrade.css";

const installed = () => [...AppData.gatewayMap.values(), ...AppData.deviceMap.values()];

/** Firmware updates for gateways and devices, which install them automatically after a command. */
export function UpdateDevicePage({ navigator }: PageProps) {
  const { sendRequest, loadingOverlay, isBusy } = useRequest();
  const { foldOf } = useCollapsibleSections();
  const [sections, setSections] = useState<UpgradeSection[]>();
  const [failure, setFailure] = useState<string>();
  const [selectedKeys, setSelectedKeys] = useState<string[]>([]);
  /** The section whose upgrade must be confirmed. */
  const [sectionToConfirm, setSectionToConfirm] = useState<UpgradeSection>();

  const load = () => {
    setFailure(undefined);
    sendRequest<FirmwareUpdates>({
      title: appText("加载中"),
      isRead: true,
      send: (ok, fail) => getDevicePromotion(updateCheckRequest(installed()), ok, fail),
      done: (reply) => setSections(upgradeSections(installed(), reply)),
      failed: setFailure,
    });
  };
  useOnMount(load);

  const toggleDevice = (key: string) => setSelectedKeys(toggleItem(selectedKeys, key));
  const start = (section: UpgradeSection) => {
    const affected = affectedDevices(sections!, section, selectedKeys);
    if (affected.length === 0) return toastShow(appText("请选中任意当前类型的设备"));
    if (!client?.connected) return toastShow(appText("网络开小差了，请检查您的网络"));
    sendUpgradeCommands(affected);
    // There is no reply. The result is visible when the page is opened again.
    toastShow(appText("升级指令已发送，请稍后回来查看结果"));
    const remaining = sections!.map((each) => ({
      ...each,
      devices: each.devices.filter((device) => !affected.includes(device)),
    }));
    setSections(remaining.filter(({ devices }) => devices.length > 0));
    setSectionToConfirm(undefined);
  };

  return (
    <SettingsPage title={appText("设备升级")} navigator={navigator} className="upgrades">
      {failure !== undefined && <RetryView text={failure} retry={load} />}
      {sections?.length === 0 && !isBusy && <NoneInfoView imageSource="none_update" info={appText("暂无可升级设备")} />}
      {sections?.map((section) => {
        const { isOpen, toggle } = foldOf(section.typeCode);
        return (
          <section className="offers" key={section.typeCode}>
            <div className="row">
              <button type="button" className="opens" aria-expanded={isOpen} onClick={toggle}>
                <span className="one">{section.typeName}</span>
                <Picture name={isOpen ? "common_down" : "common_click_right"} className="go" />
              </button>
              <button
                type="button"
                className="sw hit"
                aria-description={section.typeName}
                onClick={() => (section.isSingleWire ? setSectionToConfirm(section) : start(section))}
              >
                {appText("立即升级")}
              </button>
            </div>
            {isOpen &&
              section.devices.map(({ deviceKey, deviceName, icon, newVersions }) => (
                <CommonCell_PTP
                  key={deviceKey}
                  leftImage={icon}
                  leftLook="plain"
                  title={deviceName}
                  value={newVersions}
                  isSelected={selectedKeys.includes(deviceKey)}
                  showImageTitleLine
                  clickAction={() => toggleDevice(deviceKey)}
                />
              ))}
          </section>
        );
      })}
      <PopUpBoxModal
        visible={sectionToConfirm !== undefined}
        tipMessage={appText("将为您升级与该设备相同的Sub1G设备下挂的全部单火线设备")}
        cancleButtonAction={() => setSectionToConfirm(undefined)}
        okButtonAction={() => start(sectionToConfirm!)}
      />
      {loadingOverlay}
    </SettingsPage>
  );
}
