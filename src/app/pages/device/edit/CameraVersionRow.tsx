import { useEffect, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { cameraOf, cameraTypeCode } from "#app/communication/cameras/Camera";
import { upgradeLechangeDevice } from "#app/communication/cameras/LeChange";
import { type CameraInfo, getCameraInfo } from "#app/communication/requests/CameraRequests";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { ValueRow } from "./ValueRow";

interface CameraVersionRowProps {
  record: EditedRecord;
  sendRequest(request: PageRequest): void;
}

/** Firmware version of a camera, which only the cloud has, and a button for upgrading it. */
export function CameraVersionRow({ record, sendRequest }: CameraVersionRowProps) {
  const { deviceKey = "" } = record;
  const [{ version, canBeUpgrade }, setInfo] = useState<CameraInfo>({});
  const [isAsking, setAsking] = useState(false);
  const isOpen = useIsMounted();

  useEffect(() => {
    getCameraInfo(
      cameraTypeCode(deviceKey),
      deviceKey,
      (info) => isOpen.current && setInfo(info),
      () => isOpen.current && toastShow(appText("获取摄像头信息失败")),
    );
  }, [deviceKey, isOpen]);

  const upgrade = () => {
    setAsking(false);
    sendRequest({
      send: (ok, fail) =>
        upgradeLechangeDevice(
          cameraOf(deviceKey).deviceId,
          ({ message }) => {
            toastShow(appText(message ?? ""));
            ok();
          },
          fail,
        ),
      // The upgrade takes some time: hide the button until the page is opened again.
      done: () => setInfo({ version }),
    });
  };
  return (
    <ValueRow label={appText("版本：")}>
      <span className="val">{version}</span>
      {canBeUpgrade && (
        <button type="button" className="newer hit" onClick={() => setAsking(true)}>
          {appText("立即升级")}
        </button>
      )}
      <PopUpBoxModal
        visible={isAsking}
        tipMessage={appText("确定要升级该设备吗？")}
        okButtonAction={upgrade}
        cancleButtonAction={() => setAsking(false)}
      />
    </ValueRow>
  );
}
