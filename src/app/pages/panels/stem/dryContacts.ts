import { loadPanel } from "#app/automation/panel/loadPanel";
import { refreshPanelConfig } from "#app/automation/panel/refreshPanelConfig";
import type { VersionToSend } from "#app/automation/panel/trackItemChanges";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  configurationMultifunctionPanel,
  LoadLCDInfo,
  type PanelCommand,
} from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText, isRejection } from "#app/communication/rest/failureText";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";

/** Inputs that can be wired to a contact, with the states that can run a scene. */
export const CONTACT_TYPES: readonly { type: number; text: string; states: [text: string, state: number][] }[] = [
  {
    type: 1,
    text: "自锁开关",
    states: [
      ["断开", 1],
      ["闭合", 2],
    ],
  },
  {
    type: 2,
    text: "复位开关",
    states: [
      ["单击", 1],
      ["双击", 2],
      ["长按", 3],
    ],
  },
  {
    type: 3,
    text: "常开传感器",
    states: [
      ["常态", 1],
      ["触发态", 2],
    ],
  },
  // State 1 is the open contact, which means an alarm here.
  {
    type: 4,
    text: "常闭传感器",
    states: [
      ["常态", 2],
      ["触发态", 1],
    ],
  },
];

interface DryContact {
  name: string;
  /** 0 if nothing is wired to it. */
  signal: number;
  /** Whether the node has stored anything for this contact. */
  isStored: boolean;
  /** The states that run a scene. */
  states: Fields[];
}

const CONTACTS = [1, 2, 3, 4];

export const dryContacts = (configuration: Fields): DryContact[] =>
  CONTACTS.map((id) => {
    const stored = recordsIn(configuration["configList"]).findLast((entry) => sameId(entry["channel_id"], id));
    if (!stored) return { name: appText("未配置"), signal: 0, isStored: false, states: [] };
    return {
      name: stored["channel_name"] || appText("未命名"),
      signal: Number(stored["channel_signal_type"] ?? 0),
      isStored: true,
      states: recordsIn(stored["virtualChannelList"]),
    };
  });

/** Returns what is stored for a state of a contact, `undefined` if it belongs to another type of signal. */
export const findStoredState = ({ signal, states }: DryContact, type: number, state: number): Fields | undefined =>
  signal === type ? states.find((entry) => sameId(entry["virtual_channel_id"], state)) : undefined;

/** A state of a contact, with the name and type of signal that the contact will have. */
export interface ContactState {
  contact: number;
  name: string;
  signal: number;
  state: number;
}

/** How the node sends commands to the devices: broadcast to all, or one by one. */
export const TRANSMISSION_MODES = ["广播", "单播"];

export const sceneCommand = (
  deviceKey: string,
  { contact, name, signal, state }: ContactState,
  transmissionMode: number,
  actions: Fields[],
): PanelCommand => ({
  deviceKey,
  configuration: {
    channel_operation: "config",
    channel_id: contact,
    channel_name: name,
    channel_signal_type: signal,
    virtual_channel_id: state,
    channel_mode: transmissionMode,
    scene_mode_ctrl_collection: actions,
  },
});

/** Returns the command that clears a contact, or only one of its states. */
export const clearCommand = (deviceKey: string, contact: number, state?: number): PanelCommand => ({
  deviceKey,
  configuration: {
    channel_operation: "clear",
    channel_id: contact,
    ...(state !== undefined && { virtual_channel_ids: [{ virtual_channel_id: state }] }),
  },
});

/**
 * Saves a contact. The reply may not contain the new list, or may be lost. So the configuration is loaded again:
 * otherwise the next save would start with the old list.
 */
export function configureContact(command: PanelCommand, ok: () => void, fail: Fail): void {
  const onLoadError = (failure: string) => {
    toastShow(failureText(failure));
    ok();
  };
  const { deviceKey } = command;
  configurationMultifunctionPanel(
    command,
    () => LoadLCDInfo(deviceKey, ok, onLoadError),
    (failure) => {
      if (!isRejection(failure)) refreshPanelConfig(deviceKey);
      fail(failure);
    },
  );
}

/** Saves a state of a contact, and keeps what other phones have changed since its editor was opened. */
export function saveContactState(
  { deviceKey, configuration }: PanelCommand,
  versionToSend: VersionToSend,
  ok: () => void,
  fail: Fail,
): void {
  const { channel_id, channel_signal_type, virtual_channel_id } = configuration;
  const save = (node: DeviceRecord) => {
    const contact = dryContacts(stateOf(node).configuration)[channel_id - 1]!;
    const state = findStoredState(contact, channel_signal_type, virtual_channel_id);
    const merged = versionToSend(configuration, { ...configuration, ...state, channel_name: contact.name });
    if (typeof merged === "string") fail(merged);
    else configureContact({ deviceKey, configuration: merged }, ok, fail);
  };
  loadPanel(deviceKey, save, fail);
}
