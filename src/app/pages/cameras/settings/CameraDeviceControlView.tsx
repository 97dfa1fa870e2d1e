import { useState } from "react";
import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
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
import type { DoneCallback, ResultCallback } from "#app/communication/cameras/vendorReplies";
import { type CameraInfo, getCameraInfo } from "#app/communication/requests/CameraRequests";
import { isOffline } from "#app/model/isOffline";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { DEFAULT_PLAN, isAlarmOn } from "./alarmRules";
import { openAlarmPlan } from "./openPlans";
import { useCameraCalls } from "./useCameraCalls";

const CHANNEL = "0";
const OFF_ON = [false, true] as const;

type Write = (deviceId: string, isOn: boolean, done: DoneCallback) => void;
const WRITES: Record<string, Write> = {
  motion: (deviceId, isOn, done) => controlDeviceAlarmStatus(deviceId, isOn, CHANNEL, done),
  light: controlBreathingLightStatus,
  flipped: (deviceId, isOn, done) => controlFrameReverseStatus(deviceId, isOn, CHANNEL, done),
};

/**
 * Settings of a LeChange camera: motion alarm, light and image. They are sent immediately, so there is no save button.
 */
export function CameraDeviceControlView({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey } = deviceData;
  const { deviceId } = cameraOf(deviceKey);
  const [ability, setAbility] = useState("");
  /** Values that the camera couldn't report are `undefined`. */
  const [values, setValues] = useState<Fields>({ motion: false, light: false, flipped: false });
  /** `undefined` until the camera has reported its plan: an unknown plan must not be overwritten. */
  const [alarmRules, setAlarmRules] = useState<AlarmRule[]>();
  const { ask, read, write, cover } = useCameraCalls();
  const show = (changes: Fields) => setValues((previous) => ({ ...previous, ...changes }));

  const readSwitch = (key: string, send: (done: ResultCallback<boolean>) => void) =>
    read(send, (isOk, isOn, message) => {
      show({ [key]: isOk ? isOn : undefined });
      if (!isOk) toastShow(message);
    });
  const readPlan = (abilities = ability, use?: (rules: AlarmRule[]) => void) =>
    read<AlarmRule[]>(
      (done) => getDeviceAlarmStatus(deviceId, CHANNEL, done),
      (isOk, rules, message) => {
        setAlarmRules(isOk ? rules : undefined);
        // Simple cameras may report no plan.
        const hasAlarmState = isOk || !(isOffline(deviceData) || abilities.includes("AudioTalk"));
        show({ motion: hasAlarmState ? isAlarmOn(rules) : undefined });
        if (isOk) use?.(rules);
        else if (use || abilities.includes("AudioTalk")) toastShow(message);
      },
    );
  const readAll = ({ ability: abilities = "" }: CameraInfo) => {
    setAbility(abilities);
    if (abilities.includes("BreathingLight")) readSwitch("light", (done) => getBreathingLightStatus(deviceId, done));
    readSwitch("flipped", (done) => getFrameReverseStatus(deviceId, CHANNEL, done));
    readPlan(abilities);
  };
  useOnMount(() => {
    ask<CameraInfo>({
      title: appText("加载中"),
      // Without this data, the camera can still report the rest.
      send: (ok) => getCameraInfo(cameraTypeCode(deviceKey), deviceKey, ok, () => ok()),
      done: readAll,
    });
  });

  const toggle = (changes: Fields) => {
    const [[key, isOn]] = Object.entries(changes) as [[string, boolean]];
    show(changes);
    if (key === "motion" && alarmRules?.length === 0) {
      const readAgain = () => readPlan();
      write((done) => modifyDeviceAlarmPlan(deviceId, CHANNEL, DEFAULT_PLAN, done), {
        done: readAgain,
        failed: readAgain,
      });
    } else write((done) => WRITES[key]!(deviceId, isOn, done), { failed: () => show({ [key]: !isOn }) });
  };

  const openPlan = (rules: AlarmRule[]) =>
    openAlarmPlan(navigator, {
      deviceId,
      alarmRules: rules,
      isTF1: !ability.includes("AudioTalk"),
      successAction: () => readPlan(),
    });
  const switchRow = (label: string, key: string) => ({
    ...{ label, key, flip: OFF_ON },
    missing: values[key] === undefined && appText("离线"),
  });
  const alarmRows = [
    switchRow(appText("动检计划"), "motion"),
    { label: appText("动检提醒时间"), open: () => (alarmRules ? openPlan(alarmRules) : readPlan(ability, openPlan)) },
  ];
  const imageRows = [
    ...(ability.includes("BreathingLight") ? [switchRow(appText("呼吸灯长亮"), "light")] : []),
    switchRow(appText("摄像头画面翻转"), "flipped"),
  ];
  return (
    <>
      <SettingRows rows={alarmRows} values={values} change={toggle} />
      <SettingRows rows={imageRows} values={values} change={toggle} />
      {cover}
    </>
  );
}
