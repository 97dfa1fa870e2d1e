import { addListener, emit } from "#app/base/events";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id, ZoneState } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { uuid } from "#app/base/uuid";
import { markHomeFresh, markHomeStale } from "#app/model/homeFreshness";
import { notifyAllRecordsChanged } from "#app/model/recordChanges";
import { bindToLogin } from "#app/model/session";
import { hostSettings } from "#app/platform/hostSettings";
import { connectTcp, type TcpSocket } from "#app/platform/tcp";
import { appText } from "#app/translation/appText";
import { getGatewayFromSQLite } from "../sync/cachedHome";
import { type DiscoveryReply, gatewayKeyOf } from "./discovery";
import { encodeFrame, FrameReader, type GatewayFrame, isHeartbeat } from "./frames";
import { handleFrame } from "./gatewayFrames";
import { awaitEvent, timeOut } from "./timeOut";

export { closeUDP, type DiscoveryReply, gatewayKeyOf, initCreateSocket, sendUDPMessage } from "./discovery";

const CONNECT_TIMEOUT_MS = 8000;

interface Connection {
  write(frame: GatewayFrame): void;
  /** Replaces the connection to the gateway. Data that still waits on the old one is never delivered. */
  renew(): void;
  end(): void;
}

/** The gateway of the current gateway login. */
let gatewayKey = "";
let connection: Connection | undefined;

// After a timeout, the command may still be pending in the connection, and the gateway can't be asked: this drops it.
addListener("noAnswer", () => connection?.renew());

/** Ends the login: a connection that the gateway has closed, or that couldn't be renewed, isn't restored. */
const announceLoss = (): void => emit("localControlTCPClose", appText("本地控制连接断开,退出登录"));

function openConnection(address: string, onSuccess: () => void, onFail: () => void): Connection {
  let isOpen = true;
  let isConnected = false;
  let socket: TcpSocket;
  const newConnection: Connection = {
    write(frame) {
      if (isConnected && !socket.write(encodeFrame(frame))) newConnection.end();
    },
    renew() {
      if (!isConnected) return;
      isConnected = false;
      markHomeStale();
      socket.destroy();
      // As after a gateway login, each state is shown as stale until its device reports: the gateway can't be asked.
      const connected = () => {
        markHomeFresh();
        notifyAllRecordsChanged();
      };
      socket = connect(connected, () => {});
    },
    end() {
      if (!isOpen) return;
      isOpen = false;
      if (connection === newConnection) connection = undefined;
      socket.destroy();
      announceLoss();
    },
  };
  const connect = (connected: () => void, failed: () => void): TcpSocket => {
    const reader = new FrameReader();
    const timer = setTimeout(() => {
      // Otherwise a late connection would still open the home.
      newConnection.end();
      failed();
    }, CONNECT_TIMEOUT_MS);
    return connectTcp(address, hostSettings.gateways!.link, {
      connect() {
        clearTimeout(timer);
        isConnected = true;
        connected();
      },
      data(bytes) {
        for (const frame of reader.read(bytes)) {
          if (isHeartbeat(frame)) newConnection.write(frame);
          else handleFrame(frame);
          // The frame may have ended the login.
          if (!isOpen) return;
        }
        if (reader.isBroken) newConnection.end();
      },
      // If the connection broke, the phone may only have been asleep, or have changed its network.
      close: (broke) => (broke && isConnected ? newConnection.renew() : newConnection.end()),
    });
  };
  socket = connect(onSuccess, onFail);
  return newConnection;
}

/** Loads the cached home of this gateway, then connects to the gateway. */
export function receiveCurrentGateway(reply: DiscoveryReply, onSuccess: () => void, onFail: () => void): void {
  connection?.end();
  gatewayKey = gatewayKeyOf(reply) ?? "";
  const open = bindToLogin(() => {
    connection = openConnection(reply.address, onSuccess, onFail);
  });
  getGatewayFromSQLite(gatewayKey, open, onFail);
}

/** Closes the connection, which is announced like any other loss. */
export const cutTCPSocket = (): void => connection?.end();

function send(deviceKey: string, command: Fields): void {
  const frame = { topic: `local/${gatewayKey}/${deviceKey}/command`, payload: JSON.stringify(command) };
  if (connection) connection.write(frame);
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
  let remaining = defenceList;
  const outcomeOf = (message?: { data: string }) => {
    const { data: zone, defenceList: zones = [{ ...zone, defenceState: zone?.state }] } =
      parseRecord(message?.data) ?? {};
    const reported = recordsIn(zones);
    const hasChanged = ({ defenceId, defenceState }: ZoneState) =>
      reported.some((zone) => sameId(zone["defenceId"], defenceId) && zone["defenceState"] === defenceState);
    remaining = remaining.filter((zone) => !hasChanged(zone));
    return remaining.length === 0 ? onSuccess : undefined;
  };
  awaitEvent("defence", outcomeOf, onFail);
  send(gatewayKey, { cmd: "updateDefenceListState", defenceList });
}
