import { addListener, emit } from "#app/base/events";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id, ZoneState } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { uuid } from "#app/base/uuid";
import { markHomeCurrent, markHomeStale } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { hostSettings } from "#app/platform/hostSettings";
import { connectTcp, type TcpSocket } from "#app/platform/tcp";
import { appText } from "#app/translation/appText";
import { getGatewayFromSQLite } from "../sync/cachedHome";
import { type DiscoveryReply, gatewayKeyOf } from "./discovery";
import { encodeFrame, FrameReader, type GatewayFrame, isHeartbeat } from "./frames";
import { handleFrame } from "./gatewayFrames";
import { awaitEvent, timeOut } from "./timeOut";

export { closeUDP, type DiscoveryReply, gatewayKeyOf, initCreateSocket, sendUDPMessage } from "./discovery";

const CONNECT_LIMIT = 8000;

interface Link {
  write(frame: GatewayFrame): void;
  /** Replaces the connection to the gateway. Data that still waits on the old one is never delivered. */
  renew(): void;
  end(): void;
}

/** The gateway of the current gateway login. */
let gatewayKey = "";
let link: Link | undefined;

// After a timeout, the command may still be pending in the connection, and the gateway can't be asked: this drops it.
addListener("noAnswer", () => link?.renew());

/** Ends the login: a connection that the gateway has closed, or that couldn't be renewed, isn't restored. */
const announceLoss = (): void => emit("localControlTCPClose", appText("本地控制连接断开,退出登录"));

function openLink(address: string, onSuccess: () => void, onFail: () => void): Link {
  let isOpen = true;
  let isConnected = false;
  let socket: TcpSocket;
  const own: Link = {
    write(frame) {
      if (isConnected && !socket.write(encodeFrame(frame))) own.end();
    },
    renew() {
      if (!isConnected) return;
      isConnected = false;
      markHomeStale();
      socket.destroy();
      // As after a gateway login, the present data is treated as current until devices report changes: nothing else
      // does.
      socket = connect(markHomeCurrent, () => {});
    },
    end() {
      if (!isOpen) return;
      isOpen = false;
      if (link === own) link = undefined;
      socket.destroy();
      announceLoss();
    },
  };
  const connect = (connected: () => void, failed: () => void): TcpSocket => {
    const reader = new FrameReader();
    const limit = setTimeout(() => {
      // Otherwise a late connection would still open the home.
      own.end();
      failed();
    }, CONNECT_LIMIT);
    return connectTcp(address, hostSettings.gateways!.link, {
      connect() {
        clearTimeout(limit);
        isConnected = true;
        connected();
      },
      data(bytes) {
        for (const frame of reader.read(bytes)) {
          if (isHeartbeat(frame)) own.write(frame);
          else handleFrame(frame);
          // The frame may have ended the login.
          if (!isOpen) return;
        }
        if (reader.isBroken) own.end();
      },
      // If the connection broke, the phone may only have been asleep, or have changed its network.
      close: (broke) => (broke && isConnected ? own.renew() : own.end()),
    });
  };
  socket = connect(onSuccess, onFail);
  return own;
}

/** Loads the cached home of this gateway, then connects to the gateway. */
export function receiveCurrentGateway(reply: DiscoveryReply, onSuccess: () => void, onFail: () => void): void {
  const login = session.number;
  link?.end();
  gatewayKey = gatewayKeyOf(reply) ?? "";
  const open = () => {
    if (session.number === login) link = openLink(reply.address, onSuccess, onFail);
  };
  getGatewayFromSQLite(gatewayKey, open, onFail);
}

/** Closes the connection, which is announced like any other loss. */
export const cutTCPSocket = (): void => link?.end();

function send(deviceKey: string, command: Fields): void {
  const frame = { topic: `local/${gatewayKey}/${deviceKey}/command`, payload: JSON.stringify(command) };
  if (link) link.write(frame);
  else announceLoss();
}

/** Sends a command to a device. Doesn't wait for the reply. */
export function sendTCPMessageControlDevices(deviceKey: unknown, command: Fields): void {
  if (typeof deviceKey === "string") send(deviceKey, command);
}

export function sendTCPMessagePerformScene(sceneId: Id, onSuccess: () => void, onFail: (text: string) => void): void {
  const sno = uuid();
  timeOut(sno, onSuccess, onFail);
  send(gatewayKey, { cmd: "clickScene", data: { sceneId }, sno });
}

/**
 * Arms and disarms zones. The command has no serial number: it has succeeded when the gateway has reported the new
 * states of all these zones, in one frame or several.
 */
export function sendTCPMessagePerformDefence(
  defenceList: ZoneState[],
  onSuccess: () => void,
  onFail: (text: string) => void,
): void {
  let awaited = defenceList;
  const outcomeOf = (message?: { data: string }) => {
    const { data: zone, defenceList: zones = [{ ...zone, defenceState: zone?.state }] } =
      parseRecord(message?.data) ?? {};
    const told = recordsIn(zones);
    const hasTurned = ({ defenceId, defenceState }: ZoneState) =>
      told.some((zone) => sameId(zone["defenceId"], defenceId) && zone["defenceState"] === defenceState);
    awaited = awaited.filter((zone) => !hasTurned(zone));
    return awaited.length === 0 ? onSuccess : undefined;
  };
  awaitEvent("defence", outcomeOf, onFail);
  send(gatewayKey, { cmd: "updateDefenceListState", defenceList });
}
