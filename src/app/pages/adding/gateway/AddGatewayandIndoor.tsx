import { useState } from "react";
import { canReplace } from "#app/catalogue/adding/addingOptions";
import { readCode } from "#app/catalogue/adding/deviceCode";
import { gatewayKindOf } from "#app/catalogue/adding/gatewayKinds";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useNameRow } from "#app/pages/adding/form/addingRows";
import { closeAddingPages } from "#app/pages/adding/form/closeAddingPages";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import { type GatewayFormInputs, openGatewayNetwork } from "#app/pages/adding/form/openAdding";
import { useDeviceLookup } from "#app/pages/adding/form/useDeviceLookup";
import { appText } from "#app/translation/appText";
import { openGatewayGuide } from "./openGatewayGuide";
import { AFTER_SETUP_DELAYS, DEFAULT_DELAYS, NO_RETRY_DELAYS } from "./retryWithDelays";
import { type BindGatewayBody, useBindGateway } from "./useBindGateway";
import "./addGateway.css";

/** Form to add devices that are bound to the house itself: gateways, indoor stations and terminals. */
export function AddGatewayandIndoor({
  navigator,
  route,
  scanResult,
  addType,
  sn: oldSn,
  isReplace,
}: PageProps & GatewayFormInputs) {
  const [code] = useState(() => readCode(scanResult));
  const { row, name, setName } = useNameRow();
  const { sn, deviceKey } = useDeviceLookup(code, setName);
  const { bind, loadingOverlay, isBusy } = useBindGateway();

  const { needsNoSetup, gatewayType, hasLights } = gatewayKindOf(sn);
  const isSetUp = addType === "scan";
  const body: BindGatewayBody = { sn, houseId: AppData.houseId, alias: name, flag: isReplace ? 1 : null, deviceKey };
  const closeForm = () => closeAddingPages(navigator, route, 1);

  const submit = () => {
    if (needsNoSetup) bind(body, NO_RETRY_DELAYS, closeForm);
    else if (!gatewayType) openGatewayGuide(navigator, body);
    else if (isSetUp) bind(body, DEFAULT_DELAYS, () => closeAddingPages(navigator, route, 0));
    else
      openGatewayNetwork(navigator, {
        gatewayType,
        deviceKey,
        callBack: () => bind(body, AFTER_SETUP_DELAYS, closeForm),
      });
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[row, { label: appText("SN ："), value: sn }, { label: appText("DK ："), value: deviceKey }]}
      errors={[
        !name && appText("名称不能为空"),
        ...deviceNameErrors(name),
        isReplace && !canReplace(sn, oldSn) && appText("选择相同类型设备替换"),
        !sn && appText("二维码或输入设备信息错误，请重新扫描或输入"),
      ]}
      submit={submit}
      canLeave={isBusy}
    >
      {hasLights && (
        <div className="note gatewaylights">
          {appText("网络配置成功后，")}
          <button type="button" onClick={() => bind(body, DEFAULT_DELAYS, closeForm)}>
            {appText("点击这里直接添加。")}
          </button>
          <p>
            {appText("以下情况表示智能网关配置网络成功: \n1、WiFi配置，WiFi指示灯常亮且SYS指示灯慢闪。\n")}
            {appText("2、网线配置，SYS指示灯慢闪。\n")}
          </p>
        </div>
      )}
      {isSetUp && gatewayType === "multifunctionalGateway" && (
        <p className="note">{appText("请等待网关语音提示等待绑定后，再点击添加。")}</p>
      )}
      {loadingOverlay}
    </AddingPage>
  );
}
