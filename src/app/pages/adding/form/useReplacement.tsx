import { useEffect, useRef, useState } from "react";
import type { Payloads } from "#app/base/Payloads";
import { toastShow } from "#app/base/toast";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { replaceDevice, replaceGateway } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { CoveredContext } from "#app/navigation/CoveredContext";
import type { Navigator } from "#app/navigation/stack";
import { appText, textInContext } from "#app/translation/appText";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { openAddDevice } from "./openAddDevice";

/** A new device that replaces another one, as reported by the page that added it. */
interface Replacement {
  newKey: string;
  isGateway: boolean;
  /** Time (ms) that the new device needs before the replacement can start. */
  wait: number;
}

function readReplacement({ mType, mDeviceKey, isLcd }: Payloads["replace"]): Replacement | undefined {
  if (!mDeviceKey) return undefined;
  const isGateway = mType === "0";
  return { newKey: String(mDeviceKey), isGateway, wait: isGateway ? 10_000 : isLcd ? 30_000 : 0 };
}

const exists = (key: string): boolean =>
  [AppData.deviceMap, AppData.gatewayMap, AppData.intercomMap].some((map) => map.has(key));

/**
 * Lets the user add a new device that replaces another one. `closePage` closes the page when the cloud has started the
 * replacement.
 */
export function useReplacement(navigator: Navigator, closePage: () => void) {
  const { sendRequest, loadingOverlay } = useRequest();
  /** Key of the device to replace. Only set in the page that started the scan: others ignore the event. */
  const oldKey = useRef<string>(undefined);
  const [waiting, setWaiting] = useState<Replacement>();
  const [failed, setFailed] = useState<Replacement>();

  const send = (replacement: Replacement) => {
    const { newKey, isGateway } = replacement;
    const request = isGateway ? replaceGateway : replaceDevice;
    AppData.replaceList.add(newKey);
    sendRequest({
      send: (ok, fail) => request(oldKey.current!, newKey, "0", "", ok, fail),
      okToast: appText("后台正在替换"),
      done: closePage,
      // If the old device was deleted in the meantime, a retry makes no sense.
      failed: () => (exists(oldKey.current!) ? setFailed(replacement) : toastShow(appText("替换失败"))),
    });
  };
  const latestSend = useRef(send);
  latestSend.current = send;

  useAppEvent("replace", (notice) => {
    const replacement = readReplacement(notice);
    if (replacement && oldKey.current) setWaiting(replacement);
  });
  // Leaving the page cancels the replacement.
  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => {
      setWaiting(undefined);
      latestSend.current(waiting);
    }, waiting.wait);
    return () => clearTimeout(timer);
  }, [waiting]);

  const replace = ({ deviceKey, sn = "", gatewayDeviceKey = "" }: EditedRecord) => {
    oldKey.current = deviceKey;
    openAddDevice(navigator, { sn, gatewayDeviceKey, isReplace: true });
  };
  const retry = () => {
    setFailed(undefined);
    setWaiting(failed);
  };
  const cancelReplacement = () => {
    setFailed(undefined);
    toastShow(appText("替换失败"));
  };
  const views = (
    // The page where the scan started is still above this one, and must show these overlays, too.
    <CoveredContext value={false}>
      {loadingOverlay}
      <LoadingView isShow={waiting !== undefined} title={appText("请稍后")} />
      <PopUpBoxModal
        visible={failed !== undefined}
        title={textInContext("heading", "确定")}
        tipMessage={appText("替换失败，请点击确定重新替换，如果点击取消，需删除设备重新替换")}
        okButtonAction={retry}
        cancleButtonAction={cancelReplacement}
      />
    </CoveredContext>
  );
  return { replace, views };
}
