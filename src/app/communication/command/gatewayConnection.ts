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
  /** Takes another connection to the gateway. What waits on the old one never arrives. */
  renew(): void;
  end(): void;
}

/** The one gateway that a login without the cloud works on. */
let gatewayKey = "";
let link: Link | undefined;

// A command without an answer may still be under way, and the gateway can't be asked.
addListener("noAnswer", () => link?.renew());

/** A link that the gateway ended, or that can't be renewed, doesn't come back: the login ends with it. */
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
      // As after a login here, what the phone knows stands until the devices tell otherwise: nobody else would.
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
      // A late connection would still open the home.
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
          // What it said may have ended the login.
          if (!isOpen) return;
        }
        if (reader.isBroken) own.end();
      },
      // The phone may only have slept, or changed its network.
      close: (broke) => (broke && isConnected ? own.renew() : own.end()),
    });
  };
  socket = connect(onSuccess, onFail);
  return own;
}

/** Loads what the phone knows of the home behind this gateway, then links to it. */
export function receiveCurrentGateway(reply: DiscoveryReply, onSuccess: () => void, onFail: () => void): void {
  const login = session.number;
  link?.end();
  gatewayKey = gatewayKeyOf(reply) ?? "";
  const open = () => {
    if (session.number === login) link = openLink(reply.address, onSuccess, onFail);
  };
  getGatewayFromSQLite(gatewayKey, open, onFail);
}

/** Ends the link, which is announced like any other loss. */
export const cutTCPSocket = (): void => link?.end();

function send(deviceKey: string, command: Fields): void {
  const frame = { topic: `local/${gatewayKey}/${deviceKey}/command`, payload: JSON.stringify(command) };
  if (link) link.write(frame);
  else announceLoss();
}

/** Sends a command to a device; who waits for its answer is the sender's business. */
export function sendTCPMessageControlDevices(deviceKey: unknown, command: Fields): void {
  if (typeof deviceKey === "string") send(deviceKey, command);
}

export function sendTCPMessagePerformScene(sceneId: Id, onSuccess: () => void, onFail: (text: string) => void): void {
  const sno = uuid();
  timeOut(sno, onSuccess, onFail);
  send(gatewayKey, { cmd: "clickScene", data: { sceneId }, sno });
}

/**
 * Arms and disarms zones. The command has no number: its answer is the gateway's word that these zones have turned, all at
 * once or one by one.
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
