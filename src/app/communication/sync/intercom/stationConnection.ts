import { debug } from "#app/base/debug";
import { AppData } from "#app/model/AppData";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp, type UdpSocket } from "#app/platform/udp";
import { keepAliveFrame, readFrame, StationCommand, type StationFrame } from "./stationFrames";

/** Maximum number of keep-alive frames without a reply. */
const MISSABLE = 3;
/** Only replies within this time (ms) after a search identify indoor stations. */
const SEARCH_WAIT = 10_000;

type Hear = (frame: StationFrame, bytes: Uint8Array, sender: string) => void;

let hear: Hear = () => {};
let lose = closeLink;
let met: (unit: string) => void = () => {};
let socket: UdpSocket | undefined;
/** Whether this socket has received anything. Before that, sent frames may wait in it for a long time. */
let isProven = false;
let isFound = false;
let missed = 0;
let searched = 0;
/** The station that replies to keep-alive frames, and the one that called last: the house may have several. */
let peer: string | undefined;
let caller: string | undefined;
/** All stations that have replied to a search in this network. Only these may show video or turn on the microphone. */
const units = new Set<string>();

export const isStationFound = (): boolean => isFound;

/** Returns the station that receives commands. */
export const activeStation = (): string | undefined => caller ?? peer;

/** Whether a command would be sent immediately. Otherwise it is never sent. */
export const isReachable = (): boolean => socket !== undefined && isProven && activeStation() !== undefined;

function meet(sender: string): void {
  if (Date.now() - searched < SEARCH_WAIT) units.add(sender);
  if (!units.has(sender)) return;
  missed = 0;
  if (!isFound) [isFound, peer] = [true, sender];
  met(sender);
}

function open(): UdpSocket {
  return bindUdp(hostSettings.nearby!.intercom.from, {
    message({ data, address }) {
      isProven = true;
      const frame = readFrame(data);
      if (frame?.kind === "control" && frame.command === StationCommand.KEEP_ALIVE_ANSWER) meet(address);
      else if (frame && units.has(address)) hear(frame, data, address);
    },
    error(error) {
      debug("the indoor unit's socket:", error.message);
      lose();
    },
  });
}

const signOfLife = () => keepAliveFrame([...AppData.intercomMap.keys()]);

/** Searches for indoor stations of this house. */
function search(): void {
  socket ??= open();
  searched = Date.now();
  const { to, search } = hostSettings.nearby!.intercom;
  socket.send(signOfLife(), to, search);
}

/**
 * `lost` is called if the socket breaks or the station stops responding. It must close the connection. `found` is
 * called for each station that replies.
 */
export function openLink(listener: Hear, lost: () => void, found: typeof met): void {
  closeLink();
  [hear, lose, met] = [listener, lost, found];
  search();
}

/** Closes the socket. The next `keepAlive` opens a new one. */
export function closeLink(): void {
  socket?.close();
  socket = undefined;
  [isProven, isFound, missed] = [false, false, 0];
}

/** Forgets all stations. In another network, their addresses belong to other devices. */
export function clearStations(): void {
  units.clear();
  [peer, caller] = [undefined, undefined];
}

/** Sends a keep-alive frame, without counting whether there is a reply. */
export function sendKeepAlivePacket(): void {
  if (peer) socket?.send(signOfLife(), hostSettings.nearby!.intercom.to, peer);
}

/** Call this at regular intervals. If the station stops responding, searches again with a new socket. */
export function keepAlive(): void {
  if (isFound) {
    sendKeepAlivePacket();
    if (++missed <= MISSABLE) return;
    lose();
  }
  search();
}

/** Sets the station that receives commands. Default: the one that replies to keep-alive frames. */
export function setActiveStation(unit?: string): void {
  caller = unit;
}

/** Drops a frame that can't be sent immediately: later, the user may no longer want what it does. */
export function sendToStation(frame: Uint8Array, unit = activeStation()): void {
  if (unit && isReachable()) socket?.send(frame, hostSettings.nearby!.intercom.commands, unit);
}
