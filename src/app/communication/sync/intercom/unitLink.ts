import { debug } from "../../../base/debug";
import { AppData } from "../../../model/AppData";
import { hostSettings } from "../../../platform/hostSettings";
import { bindUdp, type UdpSocket } from "../../../platform/udp";
import { Command, type Frame, keepAliveFrame, readFrame } from "./frames";

/** So many signs of life may stay without an answer. */
const MISSABLE = 3;

type Hear = (frame: Frame, bytes: Uint8Array, sender: string) => void;

let hear: Hear = () => {};
let socket: UdpSocket | undefined;
/** Something came through this socket. Before that, what is sent may wait in it for long. */
let isProven = false;
let isFound = false;
let missed = 0;
/** Who answers signs of life, and who takes commands: another unit of the house may have called last. */
let peer: string | undefined;
let commanded: string | undefined;
/** Who has ever answered a sign of life in this network: nobody else may show a picture or open the microphone. */
const units = new Set<string>();

export const isUnitFound = (): boolean => isFound;

/** Whether a command leaves at once or never. */
export const isReachable = (): boolean => socket !== undefined && isProven && commanded !== undefined;

function meet(sender: string): void {
  units.add(sender);
  missed = 0;
  if (isFound) return;
  isFound = true;
  peer = sender;
  commanded = sender;
}

function open(): UdpSocket {
  return bindUdp(hostSettings.nearby!.intercom.from, {
    message({ data, address }) {
      isProven = true;
      const frame = readFrame(data);
      if (frame?.kind === "control" && frame.command === Command.KEEP_ALIVE_ANSWER) meet(address);
      else if (frame && units.has(address)) hear(frame, data, address);
    },
    error(error) {
      debug("the indoor unit's socket:", error.message);
      closeLink();
    },
  });
}

const signOfLife = () => keepAliveFrame([...AppData.intercomMap.keys()]);

/** Asks who is an indoor unit of this house. */
function search(): void {
  socket ??= open();
  const { to, search } = hostSettings.nearby!.intercom;
  socket.send(signOfLife(), to, search);
}

export function openLink(listener: Hear): void {
  closeLink();
  hear = listener;
  search();
}

/** The next sign of life opens it again. */
export function closeLink(): void {
  socket?.close();
  socket = undefined;
  [isProven, isFound, missed] = [false, false, 0];
}

/** In another network the same addresses belong to others. */
export function forgetUnits(): void {
  units.clear();
  [peer, commanded] = [undefined, undefined];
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
    closeLink();
  }
  search();
}

/** From now on commands go to this unit. */
export function turnTo(unit: string): void {
  commanded = unit;
}

export function tell(frame: Uint8Array): void {
  if (commanded) socket?.send(frame, hostSettings.nearby!.intercom.commands, commanded);
}
