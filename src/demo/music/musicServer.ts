import type { Socket } from "node:net";
import { getOwn } from "#app/base/getOwn";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { inLanguage } from "../language/inLanguage";
import { acceptSockets } from "../network/acceptSockets";
import type { Listener } from "../network/datagrams";
import { catalogueReplies } from "./catalogue";
import type { MusicHost, MusicHosts, MusicNotice } from "./MusicHosts";
import { roomOperations } from "./roomOperations";

const MAX_LINE_LENGTH = 1 << 20;

/** Returns the data for the reply, or whether the request was executed. */
function execute(music: MusicHosts, op: unknown, args: unknown[]): Fields | boolean {
  const [first, ...rest] = args;
  if (op === "fetchHostRoomList") {
    const roomList = music.hostOf(first)?.rooms.map(({ plan: { roomId, roomName } }) => ({ roomId, roomName }));
    return roomList ? { roomList: inLanguage(roomList) } : false;
  }
  if (op === "chooseRoomWithHostInfo") return isRecord(first) && music.roomOf(first["roomId"]) !== undefined;
  const room = music.roomOf(first);
  if (op === "switchRoomState") {
    // The room's id is the second argument here.
    const named = music.roomOf(rest[0]);
    named?.setOpen(first === "open");
    return named !== undefined;
  }
  const ofRoom = getOwn(roomOperations, op);
  if (ofRoom) return room ? ofRoom(room, ...rest) : false;
  return getOwn(catalogueReplies, op)?.(...args) ?? false;
}

function answerTo(music: MusicHosts, { id, op, args }: Fields): Fields {
  try {
    const done = execute(music, op, Array.isArray(args) ? args : []);
    return { id, ok: done !== false, ...(isRecord(done) && { arg: done }) };
  } catch {
    // An argument was invalid.
    return { id, ok: false };
  }
}

/** Returns the host that a request names, directly or by one of its rooms. */
function hostNamed({ all }: MusicHosts, args: unknown): MusicHost | undefined {
  const names = (Array.isArray(args) ? args : []).map((arg) => (isRecord(arg) ? arg["roomId"] : arg));
  return all.find(({ deviceId, rooms }) =>
    names.some((name) => name === deviceId || rooms.some(({ plan }) => plan.roomId === name)),
  );
}

/** Server for the phones' requests to music hosts: one JSON record per line, in both directions. */
export async function startMusicServer(port: number, music: MusicHosts): Promise<Listener> {
  const send = (phone: Socket, message: object) => phone.write(`${JSON.stringify(message)}\n`);
  const server = await acceptSockets(port, (phone) => {
    let rest = "";
    let host: MusicHost | undefined;
    phone.setEncoding("utf8");
    phone.on("data", (text) => {
      const lines = (rest + text).split("\n");
      rest = lines.pop()!;
      for (const call of lines.map(parseRecord)) {
        if (!call) continue;
        host = hostNamed(music, call["args"]) ?? host;
        if (!host?.isSilent) send(phone, answerTo(music, call));
      }
      if (rest.length > MAX_LINE_LENGTH) phone.destroy();
    });
  });
  // The phone that has requested the change gets its reply first.
  const notify = (notice: MusicNotice) =>
    queueMicrotask(() => {
      for (const phone of server.sockets) send(phone, notice);
    });
  music.listeners.add(notify);
  const close = () => {
    music.listeners.delete(notify);
    return server.close();
  };
  return { port: server.port, close };
}
