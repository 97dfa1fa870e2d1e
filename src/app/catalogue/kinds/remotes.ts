import type { AttachInfo, CloudActionFormat, SceneBlock, SpeechBlock } from "#app/base/attachInfo";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, HomeRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { createSpeechBlock } from "../createSpeechBlock";
import { type DeviceKindDescription, describeVirtual, type VirtualDeviceKindDescription } from "../describe";
import { controlTypes } from "../panels/controlTypes";
import { channelLabel } from "./channels";
import { describeChannelMaster } from "./switches";

/** A remote for an appliance. Whether the appliance is on is unknown, so the card only opens the buttons. */
export const describeRemote = (own: VirtualDeviceKindDescription): AttachInfo =>
  describeVirtual({ isShowHomePage: true, switchStateString: () => appText("点击进入"), ...own });

/** The action for an appliance with a single button for on and off. */
export const toggleAction = (label: string, jsonDefault: SceneBlock["jsonDefault"]): Partial<SceneBlock> => ({
  supportCommon: true,
  dlActionConfig: [{ message: appText("开/关") }],
  jsonDefault,
  actionObject: () => ({ message: appText(label), state: "", selectedIndex: -1 }),
});

/**
 * Returns whether the IR blaster has learned the button with this key code. It stores all buttons under one `code`, so
 * its list has one entry.
 */
export function isLearned(record: HomeRecord, key: number): boolean {
  const [entry] = recordsIn(stateOf(record).configuration["learnedList"]);
  return [entry?.["keyList"]].flat().some((learned) => sameId(learned, key));
}

/**
 * Assigns a stored command to a remote by the key code, because the remotes of an IR blaster have different ones. Some
 * appliances need `okKey` as confirmation.
 */
const storedKeys = (keys: number[], okKey?: number): CloudActionFormat => ({
  ...(okKey && { okKey }),
  read: (command) => (keys.some((key) => sameId(command["infrared_send_key"], key)) ? command : undefined),
});

/** Returns the command that makes an IR blaster send the learned button with this key code. */
export const learnedKeyCommand = (key: number): Fields => ({ infrared_send_code: 0, infrared_send_key: key });

/**
 * Sends only learned buttons. For others the error "showVdevice" makes the caller open the remote, where the user can
 * teach the button.
 */
function keySpeech(on: number, off: number): SpeechBlock {
  const speech = createSpeechBlock((isOn) => learnedKeyCommand(isOn ? on : off));
  return {
    ...speech,
    onOff(record, isOn, ok, fail) {
      if (isLearned(record, isOn ? on : off)) speech.onOff!(record, isOn, ok, fail);
      else fail("showVdevice");
    },
  };
}

/** A remote with separate buttons for on and off. */
const switchRemote = (picture: string, component: string, on: number, off: number, okKey?: number): AttachInfo =>
  describeRemote({
    picture,
    component,
    scene: {
      supportCommon: true,
      showSwitch: true,
      jsonDefault: () => ({ type: controlTypes.infrared, ...learnedKeyCommand(on) }),
      jsonAccordState: (state, current = { type: controlTypes.infrared }) =>
        Object.assign(current, learnedKeyCommand(state === "on" ? on : off)),
      actionObject: (action) => channelLabel(action["infrared_send_key"] === on),
      stored: storedKeys([on, off], okKey),
    },
    speech: keySpeech(on, off),
  });

const toggleRemote = (picture: string, component: string, key: number, label: string, okKey?: number): AttachInfo =>
  describeRemote({
    picture,
    component,
    scene: {
      ...toggleAction(label, () => ({ type: controlTypes.infrared, ...learnedKeyCommand(key) })),
      stored: storedKeys([key], okKey),
    },
    speech: keySpeech(key, key),
  });

export const vAirObj = switchRemote("v_on_air", "InfraredAir", 4127, 4128);
export const vInfraredProjectorObj = switchRemote("v_on_projector", "InfraredProjector", 7000, 7001, 7204);
export const vTVBoxObj = toggleRemote("v_on_box", "InfraredTVBox", 257, "机顶盒开关", 783);
export const vFanObj = toggleRemote("v_on_fan", "InfraredFan", 517, "风扇开关");
export const vTVObj = toggleRemote("v_on_tv", "InfraredTV", 258, "电视开关");
export const vInfraredCommonObj = toggleRemote(
  "d_common_body_infrared",
  "InfraredCustomDevice",
  1025,
  "普通红外开关",
  1031,
);

/** An IR blaster. Its remotes are virtual devices. */
const transponder = (own: DeviceKindDescription): AttachInfo =>
  describeChannelMaster(6, {
    group: "other",
    isSupportReplace: false,
    functions: { humidness: 0, temperature: 0 },
    configuration: { learnedList: [{ code: 0, keyList: [] }] },
    multifunctionPanel: undefined,
    ...own,
  });

export const infraredTransponderObj = transponder({ picture: "d_online_infrared", reportRule: "infraredForwarder" });
export const infraredTransponderWifiObj = transponder({
  picture: "InfraredTransponder_Wifi",
  reportsForChannels: true,
});

export const irBlasterKinds = {
  infraredTransponder: infraredTransponderObj,
  infraredTransponderWifi: infraredTransponderWifiObj,
};
