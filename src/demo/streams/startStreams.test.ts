import { createSocket } from "node:dgram";
import { once } from "node:events";
import { connect, type Socket } from "node:net";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { bellSound, isSilence } from "./bell";
import { startStreams } from "./startStreams";
import { videosByPath } from "./videosByPath";

let streams: Awaited<ReturnType<typeof startStreams>>;
let player: Socket;
let heard = Buffer.alloc(0);
beforeAll(async () => {
  streams = await startStreams(0);
  player = connect(streams.port, "127.0.0.1");
  player.on("data", (data) => {
    heard = Buffer.concat([heard, data]);
  });
});
afterAll(async () => {
  player.destroy();
  await streams.close();
});

const MARK = Buffer.of(0, 0, 1);

let count = 0;
async function ask(method: string, path: string, headers = ""): Promise<string> {
  heard = Buffer.alloc(0);
  player.write(`${method} rtsp://127.0.0.1:${streams.port}/${path} RTSP/1.0\r\nCSeq: ${++count}\r\n${headers}\r\n`);
  await vi.waitFor(() => expect(heard.includes("\r\n\r\n")).toBe(true));
  return heard.toString("latin1");
}

/** Returns the packets on a channel. */
function packets(channel: number): { head: Buffer; payload: Buffer }[] {
  const found = [];
  for (let at = heard.indexOf("\r\n\r\n") + 4; at + 4 <= heard.length; at += 4 + heard.readUInt16BE(at + 2)) {
    expect(heard[at]).toBe(0x24);
    const packet = heard.subarray(at + 4, at + 4 + heard.readUInt16BE(at + 2));
    if (heard[at + 1] === channel) found.push({ head: packet.subarray(0, 12), payload: packet.subarray(12) });
  }
  return found;
}

test("a player gets the film of its path, from a key frame on, and the sound of the bell", async () => {
  expect(await ask("DESCRIBE", "cellar")).toContain("404");
  expect(await ask("DESCRIBE", "gate")).toMatch(/H264\/90000.*sprop-parameter-sets=\S+,\S+.*PCMA\/8000/s);
  expect(await ask("SETUP", "gate/0", "Transport: RTP/AVP;unicast;client_port=4000-4001\r\n")).toContain("461");
  await ask("SETUP", "gate/0", "Transport: RTP/AVP/TCP;unicast;interleaved=0-1\r\n");
  await ask("SETUP", "gate/1", "Transport: RTP/AVP/TCP;unicast;interleaved=2-3\r\n");
  expect(await ask("PLAY", "gate")).toContain("200 OK");
  await vi.waitFor(() => expect(heard.length).toBeGreaterThan(20_000));

  const pictures = packets(0);
  const isLast = ({ head }: { head: Buffer }) => head[1] >= 0x80;
  const first = pictures.slice(0, pictures.findIndex(isLast) + 1);
  const units = first.flatMap(({ payload }) => {
    if ((payload[0] & 31) !== 28) return [MARK, payload];
    const isStart = payload[1] >= 0x80;
    return [...(isStart ? [MARK, Buffer.of((payload[0] & 0xe0) | (payload[1] & 31))] : []), payload.subarray(2)];
  });
  const [shown] = videosByPath["gate"];
  expect(Buffer.concat(units).equals(Buffer.concat(shown.flatMap((unit) => [MARK, unit])))).toBe(true);
  expect(shown.map((unit) => unit[0] & 31).slice(0, 3)).toEqual([7, 8, 5]);

  const sound = Buffer.concat(packets(2).map(({ payload }) => payload));
  expect(sound.equals(bellSound.subarray(0, sound.length))).toBe(true);
  expect([isSilence(bellSound), isSilence(bellSound.subarray(-160))]).toEqual([false, true]);
});

test("a recording starts at the requested time, and ends", async () => {
  await ask("SETUP", "room-4/0", "Transport: RTP/AVP/TCP;unicast;interleaved=0-1\r\n");
  await ask("PLAY", "room-4", "Range: npt=3.100-\r\n");
  const count = () => packets(0).filter(({ head }) => head[1] >= 0x80).length;
  await vi.waitFor(() => expect(count()).toBe(50), 4000);
  const [{ payload }] = packets(0);
  expect(payload[0] & 31).toBe(7);
  await vi.waitFor(() => expect(packets(1)).toHaveLength(1));
  expect(count()).toBe(50);
});

test("the garden camera only sends over UDP", async () => {
  const port = createSocket("udp4").bind(0, "127.0.0.1");
  await once(port, "listening");
  expect(await ask("SETUP", "garden/0", "Transport: RTP/AVP/TCP;unicast;interleaved=0-1\r\n")).toContain("461");
  await ask("SETUP", "garden/0", `Transport: RTP/AVP;unicast;client_port=${port.address().port}-1\r\n`);
  const [[packet]] = await Promise.all([once(port, "message"), ask("PLAY", "garden")]);
  expect([...packet.subarray(0, 4), packet[12] & 31]).toEqual([0x80, 96, 0, 0, 7]);
  port.close();
});
