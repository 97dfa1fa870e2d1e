import { addListener, type Subscription } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import {
  askForPicture,
  doorSession,
  isWaiting,
  leaveSession,
  notifyRequestDone,
  rememberEnd,
  requestTimes,
  resendEnd,
  stopMedia,
} from "./doorSession";
import { handleDoorCommand } from "./handleDoorCommand";
import { handleStationFrame } from "./handleStationFrame";
import { clearStations, closeLink, isStationFound, keepAlive, openLink } from "./stationConnection";
import { monitorFrame, StationKind } from "./stationFrames";

const SETTLED_DELAY = 50;
const WALL_STATIONS = 20001;

let isWifiUp = true;
let subscriptions: Subscription[] = [];

/** Nothing goes on without the network, the unit or the page. */
function breakOff(): void {
  const isBusy = doorSession.activity !== "none";
  leaveSession();
  if (isBusy) stopMedia();
  Object.assign(requestTimes, { monitor: 0, end: 0, byOthers: 0 });
  closeLink();
}

function loseUnit(): void {
  if (doorSession.isPlaying || doorSession.activity === "watching") toastShow(appText("与室内机的连接已断开"));
  rememberEnd();
  breakOff();
}

function followWifi(state: unknown): void {
  if (state === "disable") {
    [isWifiUp, doorSession.isMonitorAnswered] = [false, false];
    loseUnit();
    clearStations();
    VLCPlayer.responseResult("monitorStopped", true);
    return;
  }
  if (state === "enable") isWifiUp = true;
  if (isWifiUp) keepAlive();
}

/** From now on the door's visits are shown, until what it gives back is called: somebody is logged in. */
export function allowDoorCalls(): () => void {
  doorSession.isWelcome = true;
  return () => {
    doorSession.isWelcome = false;
    cancelRequest();
    leaveSession();
    // Also a picture that has ended: it can be asked for again.
    VLCPlayer.finish();
  };
}

/** Listens to the indoor units on the home's network, whoever is logged in. */
export function startIntercomService(): void {
  disableListener();
  subscriptions = [
    addListener("wifi_state_change", followWifi),
    addListener("intercom_native_command", handleDoorCommand),
  ];
  openLink(handleStationFrame, loseUnit, resendEnd);
  VLCPlayer.getWifiState();
}

export function disableListener(): void {
  // A screen that closes now still has to be heard.
  breakOff();
  for (const subscription of subscriptions.splice(0)) subscription.remove();
}

/** Asks the unit for the picture of a station; its answer opens the screen. */
function monitorClicked(station: number, kind: number): void {
  doorSession.lastRequest = monitorFrame(station, kind);
  askForPicture();
}

/** Whoever asked for a picture that hasn't come doesn't want it any more. */
export function cancelRequest(): void {
  if (isWaiting("monitor")) handleDoorCommand("hangupMonitor");
}

/** Shows the picture of a station. While no unit is known it only looks for one, and says so by `onBroadcastSent`. */
export function openMonitorPage(station: number, onBroadcastSent: () => void): void {
  if (!isWifiUp) toastShow(appText("请先连接与室内机相同的WiFi"));
  else if (isStationFound()) monitorClicked(station, station >= WALL_STATIONS ? StationKind.WALL : StationKind.DOOR);
  else {
    if (subscriptions.length > 0) keepAlive();
    onBroadcastSent();
    setTimeout(notifyRequestDone, SETTLED_DELAY);
  }
}
