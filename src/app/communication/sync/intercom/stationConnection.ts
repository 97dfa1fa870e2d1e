import { debug } from "#app/base/debug";
import { AppData } from "#app/model/AppData";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp, type UdpSocket } from "#app/platform/udp";
import { keepAliveFrame, readFrame, StationCommand, type StationFrame } from "./stationFrames";

/** Maximum number of keep-alive frames without a reply. */
const MAX_MISSED_REPLIES = 3;
/** Only replies within this time (ms) after a search identify indoor stations. */
const SEARCH_TIMEOUT_MS = 10_000;

type OnFrame = (frame: StationFrame, bytes: Uint8Array, sender: string) => void;

let onFrame: OnFrame = () => {};
let onLost = closeStationSocket;
let onReply: (unit: string) => void = () => {};
let socket: UdpSocket | undefined;
/** Whether this socket has received anything. Before that, sent frames may wait in it for a long time. */
let hasReceived = false;
let isFound = false;
let missed = 0;
let searchedAt = 0;
/** The station that replies to keep-alive frames, and the one that called last: the house may have several. */
let peer: string | undefined;
let caller: string | undefined;
/** All stations that have replied to a search in this network. Only these may show video or turn on the microphone. */
const knownStations = new Set<string>();

export const isStationFound = (): boolean => isFound;

/** Returns the station that receives commands. */
export const activeStation = (): string | undefined => caller ?? peer;

/** Whether a command would be sent immediately. Otherwise it is never sent. */
export const isReachable = (): boolean => socket !== undefined && hasReceived && activeStation() !== undefined;

function handleKeepAliveReply(sender: string): void {
  if (Date.now() - searchedAt < SEARCH_TIMEOUT_MS) knownStations.add(sender);
  if (!knownStations.has(sender)) return;
  missed = 0;
  if (!isFound) [isFound, peer] = [true, sender];
  onReply(sender);
}

function open(): UdpSocket {
  return bindUdp(hostSettings.nearby!.intercom.from, {
    message({ data, address }) {
      hasReceived = true;
      const frame = readFrame(data);
      if (frame?.kind === "control" && frame.command === StationCommand.KEEP_ALIVE_ANSWER)
        handleKeepAliveReply(address);
      else if (frame && knownStations.has(address)) onFrame(frame, data, address);
    },
    error(error) {
      debug("the indoor unit's socket:", error.message);
      onLost();
    },
  });
}

const buildKeepAlive = () => keepAliveFrame([...AppData.intercomMap.keys()]);

/** Searches for indoor stations of this house. */
function search(): void {
  socket ??= open();
  searchedAt = Date.now();
  const { to, search } = hostSettings.nearby!.intercom;
  socket.send(buildKeepAlive(), to, search);
}

/**
 * Starts a search. `lostCallback` must close the connection: it is called if the socket breaks or the station stops
 * responding. `foundCallback` is called for each reply of a station.
 */
export function startStationSearch(listener: OnFrame, lostCallback: () => void, foundCallback: typeof onReply): void {
  closeStationSocket();
  [onFrame, onLost, onReply] = [listener, lostCallback, foundCallback];
  search();
}

/** Closes the socket. The next `keepAlive` opens a new one. */
export function closeStationSocket(): void {
  socket?.close();
  socket = undefined;
  [hasReceived, isFound, missed] = [false, false, 0];
}

/** Forgets all stations. In another network, their addresses belong to other devices. */
export function clearStations(): void {
  knownStations.clear();
  [peer, caller] = [undefined, undefined];
}

/** Sends a keep-alive frame, without counting whether there is a reply. */
export function sendKeepAlivePacket(): void {
  if (peer) socket?.send(buildKeepAlive(), hostSettings.nearby!.intercom.to, peer);
}

/** Call this at regular intervals. If the station stops responding, searches again with a new socket. */
export function keepAlive(): void {
  if (isFound) {
    sendKeepAlivePacket();
    if (++missed <= MAX_MISSED_REPLIES) return;
    onLost();
  }
  search();
}

/** Sets the station that receives commands. Default: the one that replies to keep-alive frames. */
export function setActiveStation(station?: string): void {
  caller = station;
}

/** Sends a frame, or drops it if it can't be sent immediately: later, the user may no longer want what it does. */
export function sendToStation(frame: Uint8Array, station = activeStation()): void {
  if (station && isReachable()) socket?.send(frame, hostSettings.nearby!.intercom.commands, station);
}
