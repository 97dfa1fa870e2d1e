import { addListener, type Subscription } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import {
  doorSession,
  isAwaitingReply,
  leaveSession,
  notifyRequestDone,
  rememberCallEnd,
  requestTimes,
  requestVideo,
  resendCallEnd,
  stopMedia,
} from "./doorSession";
import { handleDoorCommand } from "./handleDoorCommand";
import { handleStationFrame } from "./handleStationFrame";
import { clearStations, closeStationSocket, isStationFound, keepAlive, startStationSearch } from "./stationConnection";
import { monitorFrame, StationKind } from "./stationFrames";

const SETTLED_DELAY_MS = 50;
const WALL_STATIONS = 20001;

let isWifiUp = true;
let subscriptions: Subscription[] = [];

/** Ends the session when the network, the indoor station or the page is gone. */
function closeSession(): void {
  const isBusy = doorSession.activity !== "none";
  leaveSession();
  if (isBusy) stopMedia();
  Object.assign(requestTimes, { monitor: 0, end: 0, byOthers: 0 });
  closeStationSocket();
}

function handleStationLost(): void {
  if (doorSession.isPlaying || doorSession.activity === "watching") toastShow(appText("与室内机的连接已断开"));
  rememberCallEnd();
  closeSession();
}

function handleWifiChange(state: unknown): void {
  if (state === "disable") {
    [isWifiUp, doorSession.isMonitorAnswered] = [false, false];
    handleStationLost();
    clearStations();
    VLCPlayer.responseResult("monitorStopped", true);
    return;
  }
  if (state === "enable") isWifiUp = true;
  if (isWifiUp) keepAlive();
}

/** Call this after a login. Door calls are shown until the returned function is called. */
export function allowDoorCalls(): () => void {
  doorSession.isWelcome = true;
  return () => {
    doorSession.isWelcome = false;
    cancelVideoRequest();
    leaveSession();
    // Also closes a video that has ended, because it could be requested again.
    VLCPlayer.finish();
  };
}

/** Listens to the indoor stations in the home's network, also when no user is logged in. */
export function startIntercomService(): void {
  disableListener();
  subscriptions = [
    addListener("wifi_state_change", handleWifiChange),
    addListener("intercom_native_command", handleDoorCommand),
  ];
  startStationSearch(handleStationFrame, handleStationLost, resendCallEnd);
  VLCPlayer.getWifiState();
}

export function disableListener(): void {
  // First, because a screen that closes now sends a last command.
  closeSession();
  for (const subscription of subscriptions.splice(0)) subscription.remove();
}

/** Requests the video of an outdoor station. The reply opens the screen. */
function monitorClicked(station: number, kind: number): void {
  doorSession.lastRequest = monitorFrame(station, kind);
  requestVideo();
}

/** Cancels a request for video that hasn't arrived yet. */
export function cancelVideoRequest(): void {
  if (isAwaitingReply("monitor")) handleDoorCommand("hangupMonitor");
}

/** Shows the video of an outdoor station. Without an indoor station, searches for one and calls `onBroadcastSent`. */
export function openMonitorPage(station: number, onBroadcastSent: () => void): void {
  if (!isWifiUp) toastShow(appText("请先连接与室内机相同的WiFi"));
  else if (isStationFound()) monitorClicked(station, station >= WALL_STATIONS ? StationKind.WALL : StationKind.DOOR);
  else {
    if (subscriptions.length > 0) keepAlive();
    onBroadcastSent();
    setTimeout(notifyRequestDone, SETTLED_DELAY_MS);
  }
}
