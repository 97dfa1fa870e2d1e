import type { ActionLabel, AttachInfo, CloudActionFormat, SceneBlock, SpeechBlock } from "#app/base/attachInfo";
import { parseRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { getVirtualDeviceInfo } from "#app/communication/requests/DeviceRequests";
import {
  deviceLearnControl,
  deviceMatchControl,
  type PressReply,
  type RemoteKeyRequest,
} from "#app/communication/requests/SocketHttpAddRemote";
import { appText } from "#app/translation/appText";
import { hasSeparateOffKey } from "../hasSeparateOffKey";
import { CONTROL_NONE } from "../SocketRemoteData";
import { showText, showTextHeater } from "../showText";
import { channelLabel } from "./channels";
import { describeRemote, toggleAction } from "./remotes";

/** In `acPower` and in key codes 0 is on and 1 is off. */
const power = (isOn: boolean): number => (isOn ? 0 : 1);

function powerLabel(number: Id | undefined, otherwise: ActionLabel["selectedIndex"]): ActionLabel {
  if (sameId(number, 0) || sameId(number, 1)) return channelLabel(sameId(number, 0));
  return { message: appText("点击选择开/关"), state: "off", selectedIndex: otherwise };
}

/** Returns the fields that identify a remote in an action. */
function nameOf(record: HomeRecord | undefined): Fields {
  const { type, id, controlType } = record as VdeviceRecord;
  return { type, id, controlType };
}

const pressOf = ({ masterDeviceKey, id = "" }: VdeviceRecord, keyCode: number): RemoteKeyRequest => ({
  deviceKey: masterDeviceKey,
  id,
  idType: 2,
  keyCode,
});

type Send = (remote: VdeviceRecord, isOn: boolean, ok: () => void, failed: () => void) => void;

const matchedToggle: Send = (record, _isOn, ok, failed) => deviceMatchControl(pressOf(record, 0), ok, failed);

const matchedHeater: Send = (record, isOn, ok, failed) => {
  const acPower = power(isOn);
  deviceMatchControl({ ...pressOf(record, acPower), acStatus: { acPower, acTemp: 60 } }, ok, failed);
};

/** Default for an air conditioner without a stored state: cooling to 20 °C, at low speed and swinging. */
const COOL = { acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 };

/** The infrared codes of air conditioners contain the whole state, so load the last one before switching. */
const matchedAir: Send = (record, isOn, ok, failed) =>
  getVirtualDeviceInfo(
    { virtualDeviceId: record.vdeviceId },
    ({ status }) => {
      const { acMode, acTemp, acWindSpeed, acWindDir } = { ...COOL, ...parseRecord(status) };
      const acStatus = { acPower: power(isOn), acMode, acTemp, acWindSpeed, acWindDir };
      deviceMatchControl({ ...pressOf(record, 1), acStatus, changeWindDir: 0 }, ok, failed);
    },
    failed,
  );

/** Makes the cloud send the code of a learned button, or of the code set that the remote uses. */
const cloudSpeech = (keyCode: (isOn: boolean) => number, sendMatched: Send): SpeechBlock => ({
  support: true,
  onOff(record, isOn, ok, fail) {
    const vdevice = record as VdeviceRecord;
    const failed = () => fail(appText("控制失败"));
    const notLearned = () => fail(appText("按键未学习"));
    const onReply = ({ code }: PressReply) => {
      if (sameId(code, 0)) ok();
      else if (sameId(code, 1)) notLearned();
      else failed();
    };
    if (sameId(vdevice.controlType, 1)) sendMatched(vdevice, isOn, ok, failed);
    else if (sameId(vdevice.controlType, 2)) deviceLearnControl(pressOf(vdevice, keyCode(isOn)), onReply, failed);
    else notLearned();
  },
});

/**
 * The phone's cache doesn't contain the ids of these remotes, so they can't be used until the home is loaded from the
 * cloud.
 */
const onceLoaded = ({ onOff, ...speech }: SpeechBlock): SpeechBlock => ({
  ...speech,
  onOff(record, isOn, ok, fail) {
    if ((record as VdeviceRecord).id === undefined) fail(appText("控制失败"));
    else onOff!(record, isOn, ok, fail);
  },
});

const stored: CloudActionFormat = {
  actionType: "controlInfrared",
  read: (command, { id }) => (sameId(command["id"], id) ? command : undefined),
};

/** Labels actions whose remote has no codes yet, because they can't be executed. */
const labeled = ({ actionObject, ...scene }: Partial<SceneBlock>): Partial<SceneBlock> => ({
  ...scene,
  actionObject(action, record) {
    const label = actionObject!(action, record);
    const isSetUp = !sameId((record as VdeviceRecord | undefined)?.controlType, CONTROL_NONE);
    return label && (isSetUp ? label : { ...label, message: appText("按键未学习") });
  },
});

/** A remote that is stored in the cloud. */
const cloudRemote = (
  picture: string,
  component: string,
  scene: Partial<SceneBlock>,
  speech = cloudSpeech(() => 0, matchedToggle),
): AttachInfo =>
  describeRemote({
    picture,
    component,
    scene: { supportCommon: true, stored, ...labeled(scene) },
    speech: onceLoaded(speech),
  });

const toggle = (label: string): Partial<SceneBlock> =>
  toggleAction(label, ({ deviceModel }) => ({ ...nameOf(deviceModel), idType: 2, keyCode: 0 }));

export const vTVWifiObj = cloudRemote("v_on_tv", "NewInfraredTV", toggle("电视开关"));
export const vTVBoxWifiObj = cloudRemote("v_on_box", "NewInfraredTVBox", toggle("机顶盒开关"));
export const vFanWifiObj = cloudRemote("v_on_fan", "NewInfraredFan", toggle("风扇开关"));

export const vHeaterWifiObj = cloudRemote(
  "heater",
  "InfraredHeaterEditPage",
  {
    showAlert: true,
    actionComponent: "SceneCommonInfraredWifiHeater",
    jsonDefault: ({ deviceModel }) => ({ ...nameOf(deviceModel), idType: 2, controlType: 0, keyCode: 0 }),
    actionObject({ keyCode, acStatus }) {
      const label = powerLabel(keyCode, 1);
      return { ...label, message: showTextHeater(acStatus) || label.message };
    },
  },
  cloudSpeech(power, matchedHeater),
);

export const vAirWifiObj = cloudRemote(
  "v_on_air",
  "InfraredAirEditPage",
  {
    showAlert: true,
    actionComponent: "SceneCommonInfraredWifi",
    jsonDefault({ deviceModel }) {
      const name = nameOf(deviceModel);
      // The learned states are loaded only by the action's editor.
      if (sameId(name["controlType"], 2)) return name;
      return { ...name, keyCode: 0, acStatus: { acPower: power(false), ...COOL }, changeWindDir: 0 };
    },
    actionObject({ acStatus }) {
      const label = powerLabel(acStatus?.acPower, "none");
      return label.selectedIndex === "none" ? label : { ...label, message: showText(acStatus) };
    },
  },
  cloudSpeech(power, matchedAir),
);

export const vInfraredWifiCommonObj = cloudRemote(
  "d_common_body_infrared",
  "InfraredCustomDevice2",
  {
    showAlert: true,
    actionComponent: "SceneCommonInfraredWifiCustom",
    jsonDefault: ({ deviceModel }) => ({ ...nameOf(deviceModel), keyCode: 0 }),
    jsonAccordAlert: (isOn, _channel, _row, record) => ({
      ...nameOf(record),
      idType: 2,
      keyCode: power(Boolean(isOn)),
    }),
    actionObject: ({ keyCode }, record) =>
      hasSeparateOffKey(record)
        ? powerLabel(keyCode, -1)
        : { message: appText("普通红外开关"), state: "", selectedIndex: 0 },
  },
  {
    support: true,
    onOff(record, isOn, ok, fail) {
      const keyCode = hasSeparateOffKey(record) ? power(isOn) : 0;
      deviceMatchControl(pressOf(record as VdeviceRecord, keyCode), ok, () => fail(appText("控制失败")));
    },
  },
);
