import { useRef, useState } from "react";
import { emit } from "#app/base/events";
import { canReplace } from "#app/catalogue/adding/addingOptions";
import { getCameraDisplayInfoByDT, getCameraInfoByCameraType, supportCameraTypeArray } from "#app/catalogue/CameraType";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { CodeInputs } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";

interface ScannedCamera {
  /** Type code, with which the camera's device key begins. */
  typecode: string;
  /** Value to send as the gateway's key, because a camera has no gateway. */
  gatewayDeviceKey: string;
  /** The vendor's serial number. */
  serial: string;
  /** Model code of the camera. */
  model: string;
  /** The code on the camera, "" if there is none. */
  secret: string;
}

/** Shared by the forms for new cameras: their rows, and the request to add the camera. */
export function useCameraForm(
  { navigator, route, ...params }: PageProps & CodeInputs,
  { typecode, gatewayDeviceKey, serial, model, secret }: ScannedCamera,
) {
  const { isReplace } = params;
  const deviceKey = typecode + serial;
  const naming = useNameRow();
  const room = useRoomRow(params);
  const [kind, setKind] = useState(() => getCameraDisplayInfoByDT(model));
  const { sendRequest, loadingOverlay } = useRequest();
  const { cameraDT, cameraIdentifier } = getCameraInfoByCameraType(kind.cameraType);

  /** The code with which the camera was last sent to the cloud. */
  const sentCode = useRef<string>(undefined);
  /** `code` is stored with the camera, because its video can't be read without it. */
  const add = (code: string) => {
    sentCode.current = code;
    sendRequest({
      title: appText("正在添加"),
      send: (ok, fail) =>
        addDevice(
          {
            ...{ roomId: room.roomId ?? null, firm: null, alias: naming.name, channel: "wifi" },
            ...{ houseId: AppData.houseId, aid: "", password: "", flag: isReplace ? 1 : null },
            ...{ deviceKey, sn: deviceKey, gatewayDeviceKey, icon: cameraIdentifier },
            ...(code && { code }),
          },
          ok,
          fail,
        ),
      okToast: appText("添加设备成功"),
      done() {
        if (isReplace) emit("replace", { mType: "1", mDeviceKey: deviceKey, isLcd: false });
        navigator.pop();
      },
    });
  };
  /**
   * Returns a function for 添加, which calls `check`. If the camera was added, but the reply was lost, the vendor would
   * report that it is taken: then only the last request is repeated, which succeeds.
   */
  const submitAfter = (check: () => void) => () => {
    const { current: code } = sentCode;
    if (code !== undefined && AppData.deviceMap.has(deviceKey)) add(code);
    else check();
  };

  const formProps = {
    navigator,
    rows: [
      naming.row,
      { label: appText("SN ："), value: serial },
      { label: appText("DT ："), value: model },
      secret ? { label: appText("RC："), value: secret } : { label: appText("DK："), value: deviceKey },
      room.row,
      {
        label: appText("摄像头类型") + appText("："),
        value: appText(kind.cameraName),
        choices: supportCameraTypeArray.map((choice) => ({
          title: appText(choice.cameraName),
          isSelected: choice.cameraType === kind.cameraType,
          choose: () => setKind({ ...choice, isCanNotChangeCamreaType: false }),
        })),
        isLocked: kind.isCanNotChangeCamreaType,
      },
    ],
    // Checked before the camera's network is set up: otherwise the name could be rejected after that work.
    errors: [
      !naming.name && appText("名称不能为空"),
      !serial && appText("二维码或输入设备信息错误，请重新扫描或输入"),
      kind.cameraType === 0 && appText("请选择一种摄像头类型"),
      ...deviceNameErrors(naming.name),
      isReplace && !canReplace(serial, params.sn) && appText("选择相同类型设备替换"),
    ],
  };
  return { formProps, deviceKey, cameraDT, add, submitAfter, sendRequest, loadingOverlay };
}
