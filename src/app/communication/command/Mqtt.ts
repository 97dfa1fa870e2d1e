import { emit } from "#app/base/events";
import { flags, isGatewayLogin } from "#app/base/flags";
import type { Fields, Id } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { uuid } from "#app/base/uuid";
import { AppData, reportSourceKeys, setMqttConnected } from "#app/model/AppData";
import { markHomeStale } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { isForeground, isNetworkReachable } from "#app/platform/appState";
import { MqttClient } from "#app/platform/mqtt";
import { appText } from "#app/translation/appText";
import { IP_CONFIG } from "../rest/AppUrl";
import { client, setClient, topicOf } from "../sync/broker";
import { messageSync } from "../sync/messageSync";
import { sendTCPMessageControlDevices } from "./gatewayConnection";
import { clearLoginRejection, renewLogin } from "./renewLogin";
import { timeOut } from "./timeOut";

/** Interval of the attempts to reconnect (ms). */
const RECONNECT_INTERVAL_MS = 5000;
/** Delays (ms) of fast retries while the user waits: a network that was just found may not work yet. */
const FAST_RETRY_DELAYS_MS = [300, 1000, 1000, 1000];
/** Interval of the heartbeat (ms), which is sent only in the foreground. */
const HEARTBEAT_INTERVAL_MS = 20_000;
const COMMAND_TIMEOUT_MS = 6000;
const CONFIGURATION_TIMEOUT_MS = 10_000;

/** How long a gateway searches for Bluetooth sockets (s). */
export const BleTimeOut = 30;

type Ok = () => void;
type Fail = (text: string) => void;

let reconnectTimer: ReturnType<typeof setInterval> | undefined;
let heartbeatTimer: ReturnType<typeof setInterval> | undefined;
let isConnecting = false;
let fastRetries = FAST_RETRY_DELAYS_MS.length;
/** When `reconnectNow` was last called, until that has caused an attempt to connect. */
let requestedAt = Number.NEGATIVE_INFINITY;

function announce(connected: boolean, isRefused = false): void {
  session.isRefused = isRefused;
  setMqttConnected(connected);
  emit("mqttConnectionChanged", connected);
}

function stopRetries(): void {
  clearInterval(reconnectTimer);
  reconnectTimer = undefined;
}

function retry(): void {
  if (!client || client.connected) stopRetries();
  else if (!isNetworkReachable()) announce(false);
  // On a slow phone an attempt takes longer than the interval. If it were restarted each time, it would never connect.
  else if (!isConnecting) connect(client, stopRetries, scheduleFastRetry);
}

function scheduleFastRetry(): void {
  const pause = FAST_RETRY_DELAYS_MS[fastRetries++];
  if (pause) setTimeout(retry, pause);
}

function startRetries(): void {
  stopRetries();
  reconnectTimer = setInterval(retry, RECONNECT_INTERVAL_MS);
  if (Date.now() - requestedAt < RECONNECT_INTERVAL_MS) reconnectNow();
}

/**
 * Call this when the phone wakes up or its network has changed: the user is waiting. A connection that still seems to
 * be alive is probed. If it turns out to be dead soon after, it is replaced immediately.
 */
export function reconnectNow(): void {
  requestedAt = reconnectTimer ? Number.NEGATIVE_INFINITY : Date.now();
  fastRetries = 0;
  if (reconnectTimer) retry();
  else client?.probe();
}

function connect(mqttClient: MqttClient, success: () => void, failure: () => void): void {
  isConnecting = true;
  mqttClient.handle({
    close(silent) {
      markHomeStale();
      startRetries();
      // The broker has stopped responding, but didn't close the connection itself: retry immediately.
      if (silent) retry();
    },
    error(isRefused) {
      isConnecting = false;
      if (isForeground()) announce(false, isRefused);
      if (isRefused) void renewLogin(() => mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? ""));
      failure();
    },
    message: (topic, data) => messageSync({ topic, data }),
    connect() {
      isConnecting = false;
      clearLoginRejection();
      announce(true);
      if (flags.__login__ === true) success();
    },
  });
  void mqttClient.connect();
}

/** Connects to the broker with the credentials of the login. Closes an earlier connection first. */
export function mqttReconnect(user: string, password: string): void {
  disconnect();
  const [host, port, tls] = IP_CONFIG.mqtt_host_port;
  const newClient = new MqttClient({ host, port, tls, user, password });
  setClient(newClient);
  heartbeatTimer = setInterval(() => isForeground() && newClient.probe(), HEARTBEAT_INTERVAL_MS);
  markHomeStale();
  connect(newClient, () => {}, startRetries);
}

export function disconnect(): void {
  stopRetries();
  clearInterval(heartbeatTimer);
  client?.release();
  setClient(undefined);
}

/** Subscribes to the notices of the house, and to the reports of all gateways, indoor stations and Wi-Fi devices. */
export function subscribeBusinessSync(): void {
  const keys = [...reportSourceKeys(), ...AppData.wifiDeviceTopicList];
  client?.subscribe([topicOf("business", "sync"), ...keys.map((key) => topicOf(key, "+"))]);
}

interface Command {
  cmd: string;
  deviceKey: string;
  function?: Fields;
  configuration?: Fields;
}

/** Sends a command to the broker, or to the gateway after a gateway login, and waits for the reply. */
function send(gatewayKey: string, command: Command, ok: Ok, fail: Fail, limit: number, onLateSuccess?: Ok): void {
  const sno = uuid();
  const message = { ...command, sno };
  if (isGatewayLogin()) {
    sendTCPMessageControlDevices(command.deviceKey, message);
  } else if (client) {
    client.publish(topicOf(gatewayKey, command.deviceKey, "command"), JSON.stringify(message));
  } else {
    fail(appText("超时，请重试"));
    return;
  }
  timeOut(sno, ok, fail, limit, onLateSuccess);
}

/** `onLateSuccess` is called if the command succeeds only after `fail` has reported a timeout. */
export function publishWithResult(
  gatewayKey: string,
  deviceKey: string,
  cmd: string,
  fn: Fields,
  ok: Ok,
  fail: Fail,
  limit = COMMAND_TIMEOUT_MS,
  onLateSuccess?: Ok,
): void {
  send(gatewayKey, { cmd, deviceKey, function: fn }, ok, fail, limit, onLateSuccess);
}

/** Like `publishWithResult`, but shows a failure as a toast. */
export function publish(gatewayKey: string, deviceKey: string, cmd: string, fn: Fields, limit?: number): void {
  publishWithResult(gatewayKey, deviceKey, cmd, fn, () => {}, toastShow, limit);
}

export function publishToConfigWithResult(
  gatewayKey: string,
  deviceKey: string,
  cmd: string,
  configuration: Fields,
  ok: Ok,
  fail: Fail,
): void {
  send(gatewayKey, { cmd, deviceKey, configuration }, ok, fail, CONFIGURATION_TIMEOUT_MS);
}

export function publishToConfig(gatewayKey: string, deviceKey: string, cmd: string, configuration: Fields): void {
  publishToConfigWithResult(gatewayKey, deviceKey, cmd, configuration, () => {}, toastShow);
}

export function publishToFunctionAndConfigWithResult(
  gatewayKey: string,
  deviceKey: string,
  cmd: string,
  fn: Fields,
  configuration: Fields,
  ok: Ok,
  fail: Fail,
): void {
  send(gatewayKey, { cmd, deviceKey, function: fn, configuration }, ok, fail, COMMAND_TIMEOUT_MS);
}

/** Sends a command to a gateway itself, or one without a reply. Requires a cloud login. */
function sendToGateway(gatewayKey: string, target: string, command: Fields): void {
  if (flags.__login__) client?.publish(topicOf(gatewayKey, target, "command"), JSON.stringify(command));
}

export function publishUpgrade(gatewayKey: string, upgradeList: Fields[]): void {
  sendToGateway(gatewayKey, gatewayKey, { deviceKey: gatewayKey, cmd: "upgrade", upgradeList });
}

export function publishSocketUpgrade(topicKey: string, list: { deviceKey: string; currentVersion: Id }[]): void {
  for (const { deviceKey, currentVersion } of list) {
    const fn = { action: "upgrade", version: currentVersion };
    sendToGateway(topicKey, deviceKey, { deviceKey, cmd: "write", function: fn });
  }
}

export function _publishBackup(gatewayKey: string, fn: Fields): void {
  sendToGateway(gatewayKey, gatewayKey, { cmd: "write", function: fn });
}

/** The gateway replies with a report that contains its versions. */
export function publishGetGateWayInfo(gatewayKey: string): void {
  sendToGateway(gatewayKey, gatewayKey, { deviceKey: gatewayKey, cmd: "read", sno: "" });
}

export function startSearchBleDevice(gatewayKey: string): void {
  const command = { deviceKey: gatewayKey, cmd: "searchBleDevice", channel: "ble" };
  const search = { ...command, data: { search_timeout: BleTimeOut }, sno: uuid() };
  client?.publish(topicOf(gatewayKey, gatewayKey, "command"), JSON.stringify(search));
}

/** The router replies on a separate topic. Its pages wait for the event `router`. */
export function publishToRouterWithResult(gatewayKey: string, text: string): void {
  client?.publish(topicOf(gatewayKey, `router${gatewayKey}`, "command"), text);
}
