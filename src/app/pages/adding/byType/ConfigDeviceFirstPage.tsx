import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type DeviceSearchInputs, openWifiForm } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { openSocketForm } from "./openSocketForm";
import { ResetGuide } from "./ResetGuide";
import { searchHotspot, searchSocket } from "./searches";

/** Explains how to reset a new wireless device, then searches for it. */
export function ConfigDeviceFirstPage({
  navigator,
  deviceData,
  currentGatewayDk = "",
  scanResult,
}: PageProps & DeviceSearchInputs) {
  const [isSearching, setSearching] = useState(false);
  const [isKeyPromptOpen, setKeyPromptOpen] = useState(false);
  const stop = useRef(() => {});
  useEffect(() => () => stop.current(), []);

  const openForm = (deviceKey: string) =>
    openWifiForm(replacingNavigator(navigator), { deviceKey, deviceData, isCanEdit: deviceKey === "" });
  const openSocket = (deviceAid: string) => {
    const { deviceImg: imgUrl, deviceType } = deviceData;
    openSocketForm(replacingNavigator(navigator), { imgUrl, deviceAid, currentGatewayDk, deviceType });
  };
  /** Wraps a callback of the search, so that it first closes the loading overlay. */
  const afterSearch =
    <A extends unknown[]>(act: (...args: A) => void) =>
    (...args: A) => {
      setSearching(false);
      act(...args);
    };

  const next = () => {
    if (scanResult?.deviceKey && !deviceData.isBleDev) return openForm(scanResult.deviceKey);
    setSearching(true);
    stop.current = deviceData.isBleDev
      ? searchSocket(currentGatewayDk, {
          found: afterSearch(openSocket),
          missed: afterSearch(() => toastShow(appText("超时，请尝试重试上述操作"))),
        })
      : searchHotspot(deviceData, { found: afterSearch(openForm), missed: afterSearch(() => setKeyPromptOpen(true)) });
  };
  return (
    <ResetGuide navigator={navigator} kind={deviceData} next={next}>
      <LoadingView isShow={isSearching} title={appText("搜索中")} />
      <PopUpBoxModal
        visible={isKeyPromptOpen}
        tipMessage={appText("未搜到设备的WiFi热点，是否手动输入信息?")}
        okButtonAction={() => openForm("")}
        cancleButtonAction={() => setKeyPromptOpen(false)}
      />
    </ResetGuide>
  );
}
