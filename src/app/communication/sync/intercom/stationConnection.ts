import { debug } from "#app/base/debug";
import { AppData } from "#app/model/AppData";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp, type UdpSocket } from "#app/platform/udp";
import { keepAliveFrame, readFrame, StationCommand, type StationFrame } from "./stationFrames";

/** So many signs of life may stay without an answer. */
const MISSABLE = 3;
/** Who says later (ms) than this after a search that it is a unit wasn't asked. */
const SEARCH_WAIT = 10_000;

type Hear = (frame: StationFrame, bytes: Uint8Array, sender: string) => void;

let hear: Hear = () => {};
let lose = closeLink;
let met: (unit: string) => void = () => {};
let socket: UdpSocket | undefined;
/** Something came through this socket. Before that, what is sent may wait in it for long. */
let isProven = false;
let isFound = false;
let missed = 0;
let searched = 0;
/** Who answers signs of life, and who has called last: another unit of the house may do that. */
let peer: string | undefined;
let caller: string | undefined;
/** Who has ever answered a search in this network: nobody else may show a picture or open the microphone. */
const units = new Set<string>();

export const isStationFound = (): boolean => isFound;

/** Who takes commands. */
export const activeStation = (): string | undefined => caller ?? peer;

/** Whether a command leaves at once or never. */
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

/** Asks who is an indoor unit of this house. */
function search(): void {
  socket ??= open();
  searched = Date.now();
  const { to, search } = hostSettings.nearby!.intercom;
  socket.send(signOfLife(), to, search);
}

/** `lost` is to close the link: the socket broke, or the unit fell silent. `found` hears of each unit that answers. */
export function openLink(listener: Hear, lost: () => void, found: typeof met): void {
  closeLink();
  [hear, lose, met] = [listener, lost, found];
  search();
}

/** The next sign of life opens it again. */
export function closeLink(): void {
  socket?.close();
  socket = undefined;
  [isProven, isFound, missed] = [false, false, 0];
}

/** In another network the same addresses belong to others. */
export function clearStations(): void {
  units.clear();
  [peer, caller] = [undefined, undefined];
}

/** A sign of life that nobody counts. */
export function sendKeepAlivePacket(): void {
  if (peer) socket?.send(signOfLife(), hostSettings.nearby!.intercom.to, peer);
}

/** To be done at a steady pace. A unit that stays silent is looked for anew, through a new socket. */
export function keepAlive(): void {
  if (isFound) {
    sendKeepAlivePacket();
    if (++missed <= MISSABLE) return;
    lose();
  }
  search();
}

/** From now on commands go to this unit; without one, to who answers signs of life. */
export function setActiveStation(unit?: string): void {
  caller = unit;
}

/** What can't leave at once never does: it would come when nobody means it any more. */
export function sendToStation(frame: Uint8Array, unit = activeStation()): void {
  if (unit && isReachable()) socket?.send(frame, hostSettings.nearby!.intercom.commands, unit);
}
