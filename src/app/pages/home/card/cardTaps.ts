import type { DeviceRecord, HomeRecord, VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { requireDeviceOnOffState } from "#app/catalogue/DataConvertCenter";
import { _getSwitchState } from "#app/catalogue/switchState";
import { lacksTravelTimes } from "#app/catalogue/travelTimes";
import { isOffline } from "#app/model/isOffline";
import { masterOf } from "#app/model/masterOf";
import { markPending } from "#app/model/pendingCommands";
import type { Navigator } from "#app/navigation/stack";
import { openCamera } from "#app/pages/cameras/page/openCamera";
import { openDeviceEditor } from "#app/pages/device/openDeviceEditor";
import { openMusicRoom } from "#app/pages/music/openMusicRoom";
import { appText } from "#app/translation/appText";
import { showOfflineToast } from "./showOfflineToast";

/** A screen with device cards. */
export interface CardHost {
  navigator: Navigator;
  /**
   * On the home tab, tapping the icon opens sockets instead of switching them, and curtains need their travel times
   * first.
   */
  isHomeTab: boolean;
  openSheet(record: HomeRecord): void;
  closeSheet(): void;
}

/** Opens the editor after a long press on a card. For a channel it is the editor of its master. */
export function editFromCard(record: HomeRecord, { navigator }: CardHost): void {
  openDeviceEditor(navigator, masterOf(record));
}

/** Opens the editor from 更多 in the control sheet. */
export function editFromSheet(record: HomeRecord, host: Pick<CardHost, "navigator" | "closeSheet">): void {
  host.closeSheet();
  const edited = record.attachInfo?.hasVdevice === undefined ? masterOf(record) : record;
  openDeviceEditor(host.navigator, edited, record.alias ?? "");
}

function openPage(component: string, record: HomeRecord, { navigator }: CardHost): void {
  if (record.attachInfo?.isCamera) openCamera(navigator, component, record as DeviceRecord);
  else openMusicRoom(navigator, record as VdeviceRecord);
}

/** Opens the control sheet, the page or the editor, as the record's descriptor specifies. */
export function openDevice(record: HomeRecord, host: CardHost): void {
  const { component, tap } = record.attachInfo ?? {};
  if (isOffline(record)) showOfflineToast(record);
  else if (tap === "edit") editFromCard(record, host);
  else if (!component || !tap) return;
  else if (tap === "page") openPage(component, record, host);
  else host.openSheet(record);
}

/**
 * Sends a switch command. The card shows a spinner until the reply, and changes only when the device reports its state.
 */
function sendSwitchCommand(record: HomeRecord, isOn: boolean, fail: (text: string) => void): void {
  const clearPending = markPending(record);
  record.attachInfo!.speech.onOff!(record, isOn, clearPending, (text) => {
    clearPending();
    fail(text);
  });
}

/** Whether a tap on the card switches the device. Otherwise it opens something. */
export const isSwitchedByTap = ({ attachInfo }: HomeRecord): boolean =>
  attachInfo?.tap === "switch" && attachInfo.speech.onOff !== undefined;

/** Handles a tap on the card. */
export function tapCard(record: HomeRecord, host: CardHost): void {
  if (!isSwitchedByTap(record)) openDevice(record, host);
  else if (isOffline(record)) showOfflineToast(record);
  else sendSwitchCommand(record, !_getSwitchState(record), toastShow);
}

/** Whether a tap on the icon switches the device. Otherwise it does the same as a tap on the card. */
export const isSwitchedByIconTap = ({ attachInfo }: HomeRecord, { isHomeTab }: CardHost): boolean =>
  attachInfo?.speech.onOff !== undefined && !(isHomeTab && attachInfo.isOpenedAtHome);

/**
 * Handles a tap on the card's icon. A device without an on/off state is treated as on, so it gets the command to switch
 * off.
 */
export function tapPicture(record: HomeRecord, host: CardHost, isOn = !requireDeviceOnOffState(record)): void {
  if (isOffline(record)) {
    showOfflineToast(record);
  } else if (host.isHomeTab && lacksTravelTimes(record)) {
    toastShow(appText("未设置上下行时间"));
    editFromSheet(record, host);
  } else if (!isSwitchedByIconTap(record, host)) {
    if (host.isHomeTab) openDevice(record, host);
    else tapCard(record, host);
  } else {
    sendSwitchCommand(record, isOn, (text) => {
      toastShow(text === "showVdevice" ? appText("请先学习相应按键") : text);
      if (text === "showVdevice") host.openSheet(record);
    });
  }
}
