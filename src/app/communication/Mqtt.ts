import { emit } from "../base/events";
import { flags, isGatewayLogin } from "../base/flags";
import type { Fields, Id } from "../base/records";
import { toastShow } from "../base/toast";
import { uuid } from "../base/uuid";
import { AppData } from "../model/AppData";
import { isForeground, isNetworkReachable } from "../platform/appState";
import { MqttClient } from "../platform/mqtt";
import { appText } from "../translation/appText";
import { IP_CONFIG } from "./AppUrl";
import { sendTCPMessageControlDevices } from "./lanLink";
import { messageSync } from "./messageSync";
import { timeOut } from "./timeOut";

const POLL = 5000;
const COMMAND_LIMIT = 6000;
const CONFIGURATION_LIMIT = 10_000;

/** How long a gateway searches for Bluetooth sockets, in seconds. */
export const BleTimeOut = 30;

type Ok = () => void;
type Fail = (text: string) => void;

let client: MqttClient | undefined;
let poll: ReturnType<typeof setInterval> | undefined;

function announce(connected: boolean): void {
  AppData.mqttConnected = connected;
  emit("mqttConnectionChanged", connected);
}

function stopPoll(): void {
  clearInterval(poll);
  poll = undefined;
}

function startPoll(): void {
  stopPoll();
  poll = setInterval(() => {
    if (!client || client.connected) {
      stopPoll();
    } else if (isNetworkReachable()) {
      listen(client, stopPoll, () => {});
      void client.connect();
    } else {
      announce(false);
    }
  }, POLL);
}

function listen(own: MqttClient, success: () => void, failure: () => void): void {
  own.handle({
    close: startPoll,
    error() {
      if (isForeground()) announce(false);
      failure();
    },
    message: (topic, data) => messageSync({ topic, data }),
    connect() {
      announce(true);
      if (flags.__login__ === true) success();
    },
  });
}

/** Connects to the broker with the credentials of the login; an earlier connection is closed first. */
export function mqttReconnect(user: string, password: string): void {
  disconnect();
  const [host, port, tls] = IP_CONFIG.mqtt_host_port;
  client = new MqttClient({ host, port, tls, user, password });
  listen(client, () => {}, startPoll);
  void client.connect();
}

export function disconnect(): void {
  stopPoll();
  client?.release();
  client = undefined;
}

const topic = (...levels: string[]): string => [AppData.domain, ...levels].join("/");

/** Subscribes the house's notices and everything behind each gateway, indoor unit and kind of Wi-Fi device. */
export function subscribeBusinessSync(): void {
  const keys = [...AppData.gatewayMap.keys(), ...AppData.intercomMap.keys(), ...AppData.wifiDeviceTopicList];
  client?.subscribe([topic("business", "sync"), ...keys.map((key) => topic(key, "+"))]);
}

export function mqttsSubscribe(key: string, level: string): void {
  client?.subscribe([topic(key, level)]);
}

interface Command {
  cmd: string;
  deviceKey: string;
  function?: Fields;
  configuration?: Fields;
}

/** Sends a command by the road of the login in force and waits for its answer. */
function send(gatewayKey: string, command: Command, ok: Ok, fail: Fail, limit: number): void {
  const sno = uuid();
  const message = { ...command, sno };
  if (isGatewayLogin()) {
    sendTCPMessageControlDevices(command.deviceKey, message);
  } else if (client) {
    client.publish(topic(gatewayKey, command.deviceKey, "command"), JSON.stringify(message));
  } else {
    fail(appText("超时，请重试"));
    return;
  }
  timeOut(sno, ok, fail, limit);
}

export function publishWithResult(
  gatewayKey: string,
  deviceKey: string,
  cmd: string,
  fn: Fields,
  ok: Ok,
  fail: Fail,
  limit = COMMAND_LIMIT,
): void {
  send(gatewayKey, { cmd, deviceKey, function: fn }, ok, fail, limit);
}

/** Like `publishWithResult`, with a failure shown as a toast. */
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
  send(gatewayKey, { cmd, deviceKey, configuration }, ok, fail, CONFIGURATION_LIMIT);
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
  send(gatewayKey, { cmd, deviceKey, function: fn, configuration }, ok, fail, COMMAND_LIMIT);
}

/** A command to a gateway itself, or one that nobody waits for: only the cloud's road carries it. */
function sendToGateway(gatewayKey: string, target: string, command: Fields): void {
  if (flags.__login__) client?.publish(topic(gatewayKey, target, "command"), JSON.stringify(command));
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

/** The gateway answers with a report that carries its versions. */
export function publishGetGateWayInfo(gatewayKey: string): void {
  sendToGateway(gatewayKey, gatewayKey, { deviceKey: gatewayKey, cmd: "read", sno: "" });
}

export function startSearchBleDevice(gatewayKey: string): void {
  const command = { deviceKey: gatewayKey, cmd: "searchBleDevice", channel: "ble" };
  const search = { ...command, data: { search_timeout: BleTimeOut }, sno: uuid() };
  client?.publish(topic(gatewayKey, gatewayKey, "command"), JSON.stringify(search));
}

/** The router answers on a topic of its own; its pages wait for the event `router`. */
export function publishToRouterWithResult(gatewayKey: string, text: string): void {
  client?.publish(topic(gatewayKey, `router${gatewayKey}`, "command"), text);
}
