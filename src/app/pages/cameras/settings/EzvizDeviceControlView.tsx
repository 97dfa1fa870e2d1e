import { useState } from "react";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { cameraOf, cameraTypeCode } from "#app/communication/cameras/Camera";
import { controlDeviceAlarmStatus, formatStorage, getActionTestState } from "#app/communication/cameras/EzvizModule";
import { ezvizCameraMirror, ezvizCameraStatus, getCameraInfo } from "#app/communication/requests/CameraRequests";
import { session } from "#app/model/session";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { usePushSwitches } from "#app/widgets/hooks/usePushSwitches";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { useFormatting } from "./useFormatting";

/** States of the SD card, as a camera reports them. */
const READY = "0---------------";
const BROKEN = "1---------------";

/**
 * Settings of an EZVIZ camera: motion alarm, notifications, image and SD card. They are sent immediately, so there is
 * no save button.
 */
export function EzvizDeviceControlView({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey } = deviceData;
  const { deviceId } = cameraOf(deviceKey);
  /** `undefined` if the camera couldn't report it. */
  const [isWatching, setWatching] = useState<boolean | undefined>(false);
  const [hasCard, setHasCard] = useState(false);
  const [isConfirming, setConfirming] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();
  const pushes = usePushSwitches(deviceData);

  const readCard = (tell: (state: unknown) => void) =>
    ezvizCameraStatus(
      deviceId,
      session.ezviztoken,
      ({ diskNum, diskState }) => sameId(diskNum, 1) && tell(diskState),
      () => {},
    );
  const { follow, formatting } = useFormatting((done) => readCard((state) => state === READY && done()));

  const reading = { title: appText("加载中"), isRead: true, failed: () => setWatching(undefined) };
  const readAll = () => {
    sendRequest<boolean>({
      ...reading,
      send: (ok, fail) => getActionTestState(deviceId, ok, fail),
      done: setWatching,
    });
    readCard((state) => setHasCard(state !== BROKEN));
  };
  useOnMount(() => {
    sendRequest({
      ...reading,
      send: (ok, fail) => getCameraInfo(cameraTypeCode(deviceKey), deviceKey, ok, fail),
      done: readAll,
    });
  });

  /** The camera can only toggle the alarm, and returns the new state. */
  const setMotionAlarm = (target: boolean) => {
    setWatching(target);
    sendRequest({
      title: appText("加载中"),
      send(ok, fail) {
        const toggle = (whenWrong: () => void) =>
          controlDeviceAlarmStatus(deviceId, (isOn) => (isOn === target ? ok() : whenWrong()), fail);
        // Another phone may have toggled it since it was read: then the first call has undone that.
        toggle(() => toggle(() => fail(appText("设置失败"))));
      },
      okToast: appText("设置成功"),
      failed: () => setWatching(!target),
    });
  };
  const flipImage = () =>
    sendRequest({
      title: appText("加载中"),
      send: (ok, fail) => ezvizCameraMirror(deviceId, session.ezviztoken, ok, ({ msg }) => fail(msg)),
      okToast: appText("翻转成功"),
    });
  const format = () => {
    setConfirming(false);
    sendRequest({
      send: (ok, fail) => formatStorage(deviceId, ok, fail),
      okToast: appText("大概需要4~5分钟，请耐心等待！"),
      failToast: appText("SD卡初始化失败！"),
      done: follow,
    });
  };

  const motionRow = {
    ...{ label: appText("动态检测提醒"), key: "isWatching", toggleValues: [false, true] as const },
    missing: isWatching === undefined && appText("离线"),
  };
  const actionRows = [
    { label: appText("摄像头画面翻转"), open: flipImage },
    ...(hasCard ? [{ label: appText("SD卡格式化"), open: () => setConfirming(true) }] : []),
  ];
  const change = (changes: Fields) =>
    "isWatching" in changes ? setMotionAlarm(changes["isWatching"]) : pushes.change(changes);
  return (
    <>
      <SettingRows rows={[motionRow, ...pushes.rows]} values={{ ...pushes.values, isWatching }} change={change} />
      <SettingRows rows={actionRows} values={{}} change={change} />
      <PopUpBoxModal
        visible={isConfirming}
        title={textInContext("heading", "确定")}
        tipMessage={`${appText("确认初始化SD卡吗？")}\n${appText("卡上的所有录像都会被删除")}`}
        cancleButtonAction={() => setConfirming(false)}
        okButtonAction={format}
      />
      {pushes.loadingOverlay}
      {loadingOverlay}
      {formatting}
    </>
  );
}
