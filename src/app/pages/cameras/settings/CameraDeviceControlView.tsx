import { useState } from "react";
import type { DeviceRecord, Fields } from "#app/base/records";
import { cameraOf, cameraTypeCode } from "#app/communication/cameras/Camera";
import {
  type AlarmRule,
  controlBreathingLightStatus,
  controlDeviceAlarmStatus,
  controlFrameReverseStatus,
  getBreathingLightStatus,
  getDeviceAlarmStatus,
  getFrameReverseStatus,
  modifyDeviceAlarmPlan,
} from "#app/communication/cameras/LeChange";
import { type CameraInfo, getCameraInfo } from "#app/communication/requests/CameraRequests";
import type { Fail, Ok, SuccessCallback } from "#app/communication/rest/Fetch";
import { isOffline } from "#app/model/isOffline";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { DEFAULT_PLAN, isAlarmOn } from "./alarmRules";
import { openAlarmPlan } from "./openPlans";

const CHANNEL = "0";
const OFF_ON = [false, true] as const;

type Write = (deviceId: string, isOn: boolean, ok: SuccessCallback, fail: Fail) => void;
const WRITES: Record<string, Write> = {
  motion: (deviceId, isOn, ok, fail) => controlDeviceAlarmStatus(deviceId, isOn, CHANNEL, ok, fail),
  light: controlBreathingLightStatus,
  flipped: (deviceId, isOn, ok, fail) => controlFrameReverseStatus(deviceId, isOn, CHANNEL, ok, fail),
};

/** Adds a plan if the camera has none: it would detect nothing. Another phone may have changed the plan just before. */
const turnAlarmOn: Write = (deviceId, isOn, ok, fail) =>
  getDeviceAlarmStatus(
    deviceId,
    CHANNEL,
    (rules) =>
      rules.length > 0
        ? controlDeviceAlarmStatus(deviceId, isOn, CHANNEL, ok, fail)
        : modifyDeviceAlarmPlan(deviceId, CHANNEL, DEFAULT_PLAN, ok, fail),
    fail,
  );

/**
 * Settings of a LeChange camera: motion alarm, light and image. They are sent immediately, so there is no save button.
 */
export function CameraDeviceControlView({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey } = deviceData;
  const { deviceId } = cameraOf(deviceKey);
  const [ability, setAbility] = useState("");
  /** Values that the camera couldn't report are `undefined`. */
  const [values, setValues] = useState<Fields>({ motion: false, light: false, flipped: false });
  /** Whether the camera has reported its plan, which may be empty. Simple cameras may not report it. */
  const [isPlanKnown, setPlanKnown] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();
  const show = (changes: Fields) => setValues((previous) => ({ ...previous, ...changes }));

  const readSwitch = (key: string, send: (ok: Ok<boolean>, fail: Fail) => void) =>
    sendRequest<boolean>({
      title: appText("加载中"),
      isRead: true,
      send,
      done: (isOn) => show({ [key]: isOn }),
      failed: () => show({ [key]: undefined }),
    });
  const readPlan = (abilities = ability, use?: (rules: AlarmRule[]) => void) =>
    sendRequest<AlarmRule[]>({
      title: appText("加载中"),
      isRead: true,
      send: (ok, fail) => getDeviceAlarmStatus(deviceId, CHANNEL, ok, fail),
      done(rules) {
        setPlanKnown(true);
        show({ motion: isAlarmOn(rules) });
        use?.(rules);
      },
      failToast: use || abilities.includes("AudioTalk") ? undefined : "",
      failed() {
        setPlanKnown(false);
        show({ motion: isOffline(deviceData) || abilities.includes("AudioTalk") ? undefined : false });
      },
    });
  const readAll = ({ ability: abilities = "" }: CameraInfo) => {
    setAbility(abilities);
    if (abilities.includes("BreathingLight"))
      readSwitch("light", (ok, fail) => getBreathingLightStatus(deviceId, ok, fail));
    readSwitch("flipped", (ok, fail) => getFrameReverseStatus(deviceId, CHANNEL, ok, fail));
    readPlan(abilities);
  };
  useOnMount(() => {
    sendRequest<CameraInfo>({
      title: appText("加载中"),
      // Without this data, the camera can still report the rest.
      send: (ok) => getCameraInfo(cameraTypeCode(deviceKey), deviceKey, ok, () => ok()),
      done: readAll,
    });
  });

  const toggle = (changes: Fields) => {
    const [[key, isOn]] = Object.entries(changes) as [[string, boolean]];
    show(changes);
    const turnsAlarmOn = key === "motion" && isOn && isPlanKnown;
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => (turnsAlarmOn ? turnAlarmOn : WRITES[key]!)(deviceId, isOn, ok, fail),
      done: () => turnsAlarmOn && readPlan(),
      failed() {
        show({ [key]: !isOn });
        if (turnsAlarmOn) readPlan();
      },
    });
  };

  const openPlan = (rules: AlarmRule[]) =>
    openAlarmPlan(navigator, {
      deviceId,
      alarmRules: rules,
      isTF1: !ability.includes("AudioTalk"),
      successAction: () => readPlan(),
    });
  const switchRow = (label: string, key: string) => ({
    ...{ label, key, toggleValues: OFF_ON },
    missing: values[key] === undefined && appText("离线"),
  });
  const alarmRows = [
    switchRow(appText("动检计划"), "motion"),
    { label: appText("动检提醒时间"), open: () => readPlan(ability, openPlan) },
  ];
  const imageRows = [
    ...(ability.includes("BreathingLight") ? [switchRow(appText("呼吸灯长亮"), "light")] : []),
    switchRow(appText("摄像头画面翻转"), "flipped"),
  ];
  return (
    <>
      <SettingRows rows={alarmRows} values={values} change={toggle} />
      <SettingRows rows={imageRows} values={values} change={toggle} />
      {loadingOverlay}
    </>
  );
}
