import { createHash } from "node:crypto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { TcpHandlers } from "../tcp";
import type { StreamEnd } from "./openStream";
import { playRtsp } from "./playRtsp";
import { streamAddress } from "./streamAddress";
import type { Picture } from "./videoUnpacker";

const [SPS, PPS] = [
  [0x67, 0x42, 0xc0, 0x1f, 1],
  [0x68, 2],
];
const KEY = [0x65, 0x80, 3, 4, 5];
const NEXT = [0x41, 0x80, 6];
const H264 = "m=video 0 RTP/AVP 96\r\na=rtpmap:96 H264/90000\r\na=control:video\r\n";
const H265 = "m=video 0 RTP/AVP 96\r\na=rtpmap:96 H265/90000\r\n";
const A_LAW = "m=audio 0 RTP/AVP 8\r\na=control:sound\r\n";
const AAC =
  "m=audio 0 RTP/AVP 97\r\na=rtpmap:97 MPEG4-GENERIC/16000/1\r\na=fmtp:97 mode=AAC-hbr; sizelength=13; config=1408\r\n";

const annexB = (...units: number[][]) => units.flatMap((unit) => [0, 0, 0, 1, ...unit]);
const md5 = (text: string) => createHash("md5").update(text).digest("hex");

interface Answers {
  description?: string;
  /** Instead of the usual answer to a method, or to a request for one address. */
  instead?: Record<string, string>;
  /** What its question for name and password says, beside realm and nonce. */
  question?: string;
  password?: string;
}

/** A server of streams that answers at once, and a player that watches it. */
function play({ description = H264, instead = {}, question, password = "secret" }: Answers = {}) {
  const asked: string[] = [];
  const pictures: Picture[] = [];
  const sounds: number[][] = [];
  const ends: StreamEnd[] = [];
  let player!: TcpHandlers;
  let number = 65_534;

  const say = (text: string) => player.data(new TextEncoder().encode(text));
  const isKnown = (request: string) => {
    const said = (field: string) => new RegExp(`\\b${field}="?([^",]*)`).exec(request)?.[1];
    const [method, url] = request.split(" ");
    const counted = said("qop") ? `${said("nc")}:${said("cnonce")}:auth:` : "";
    return said("response") === md5(`${md5(`me:door:${password}`)}:n1:${counted}${md5(`${method}:${url}`)}`);
  };
  const answer = (request: string) => {
    const [method] = request.split(" ");
    asked.push(request);
    const other = instead[request.split(" RTSP")[0]!] ?? instead[method];
    if (other !== undefined) return say(other);
    if (question !== undefined && !isKnown(request)) {
      return say(`RTSP/1.0 401 Unauthorized\r\nWWW-Authenticate: Digest realm="door", nonce="n1"${question}\r\n\r\n`);
    }
    const body = method === "DESCRIBE" ? description : "";
    const transport = /Transport: .*/.exec(request)?.[0] ?? "X: y";
    say(`RTSP/1.0 200 OK\r\nSession: 7;timeout=20\r\n${transport}\r\nContent-Length: ${body.length}\r\n\r\n${body}`);
  };
  const packet = (channel: number, payload: number, time: number, data: number[], isLast = true) => {
    const [length, count] = [12 + data.length, number++ & 0xffff];
    const head = [
      0x80,
      payload | (isLast ? 0x80 : 0),
      count >> 8,
      count & 255,
      0,
      0,
      time >> 8,
      time & 255,
      0,
      0,
      0,
      0,
    ];
    return [0x24, channel, length >> 8, length & 255, ...head, ...data];
  };

  const address = streamAddress("rtsp://me:secret@192.168.1.7/gate")!;
  const connect = (_host: string, _port: number, handlers: TcpHandlers) => {
    player = handlers;
    queueMicrotask(handlers.connect);
    return {
      write: (bytes: Uint8Array) => Boolean(queueMicrotask(() => answer(new TextDecoder().decode(bytes)))) || true,
      destroy: () => void asked.push("END"),
    };
  };
  const stream = playRtsp(address, connect, {
    picture: (picture) => pictures.push(picture),
    sound: (sound) => sounds.push([...sound]),
    ended: (reason) => ends.push(reason),
  });
  return {
    ...{ asked, pictures, sounds, ends, stream, say },
    video: (time: number, data: number[], isLast?: boolean) => packet(0, 96, time, data, isLast),
    sound: (payload: number, data: number[]) => packet(2, payload, 0, data),
    lose: () => number++,
    send: (...packets: number[][]) => player.data(Uint8Array.from(packets.flat())),
    hangUp: () => player.close(true),
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const settle = () => vi.advanceTimersByTimeAsync(1);

test.each(["", ', qop="auth", algorithm=MD5'])(
  "logs in by digest%s and says that it still watches",
  async (question) => {
    const { asked, ends, send, video, stream } = play({ description: H264 + A_LAW, question });
    await settle();
    expect(asked.map((request) => request.split(" RTSP")[0])).toEqual([
      "DESCRIBE rtsp://192.168.1.7/gate",
      "DESCRIBE rtsp://192.168.1.7/gate",
      "SETUP rtsp://192.168.1.7/gate/video",
      "SETUP rtsp://192.168.1.7/gate/sound",
      "PLAY rtsp://192.168.1.7/gate",
    ]);
    expect(asked.join()).not.toContain("secret");
    for (let second = 0; second < 11; second++) {
      send(video(second, NEXT));
      await vi.advanceTimersByTimeAsync(1000);
    }
    expect(asked.slice(5)).toEqual([expect.stringMatching(/^GET_PARAMETER rtsp:.*\r\n(.+\r\n)*Session: 7\r\n/)]);
    stream.close();
    await vi.advanceTimersByTimeAsync(60_000);
    expect([asked.slice(6), ends]).toEqual([["END"], []]);
  },
);

test("puts pictures together from single, joined and cut units, however the bytes arrive", async () => {
  const { pictures, send, video } = play();
  await settle();
  const joined = [24, 0, SPS.length, ...SPS, 0, PPS.length, ...PPS];
  const bytes = [
    // Without a key picture nothing can be shown.
    video(0, NEXT),
    video(900, joined, false),
    video(900, [0x7c, 0x85, 0x80, 3], false),
    video(900, [0x7c, 0x45, 4, 5]),
    video(1800, NEXT),
  ].flat();
  for (const byte of bytes) send([byte]);
  expect(pictures.map(({ data, ...rest }) => ({ ...rest, data: [...data] }))).toEqual([
    { codec: "avc1.42c01f", isKey: true, time: 10_000, data: annexB(SPS, PPS, KEY) },
    { codec: "avc1.42c01f", isKey: false, time: 20_000, data: annexB(NEXT) },
  ]);
});

test("goes on with a key picture after a gap, with what the decoder was told before", async () => {
  const { pictures, send, video, lose } = play();
  await settle();
  send(video(1, SPS, false), video(1, PPS, false), video(1, KEY));
  lose();
  send(video(2, NEXT), video(3, KEY), video(4, NEXT));
  expect(pictures.map(({ data }) => [...data])).toEqual([annexB(SPS, PPS, KEY), annexB(SPS, PPS, KEY), annexB(NEXT)]);
});

test("unpacks H.265 and names its profile", async () => {
  const { pictures, send, video } = play({ description: H265 });
  await settle();
  const sps = [0x42, 1, 1, 1, 0x60, 0, 0, 3, 0, 0x90, 0, 0, 3, 0, 0, 3, 0, 0x5d, 0xa0];
  send(video(1, [0x60, 1, 0, sps.length, ...sps, 0, 3, 0x44, 1, 9], false));
  send(video(1, [0x62, 1, 0x93, 7], false), video(1, [0x62, 1, 0x53, 8]));
  expect(pictures.map(({ codec, data }) => [codec, [...data]])).toEqual([
    ["hev1.1.6.L93.90", annexB(sps, [0x44, 1, 9], [0x26, 1, 7, 8])],
  ]);
});

test("takes sound out of its packets", async () => {
  const plain = play({ description: H264 + A_LAW });
  const blocks = play({ description: H264 + AAC });
  await settle();
  plain.send(plain.sound(8, [1, 2, 3]), plain.sound(9, [4]));
  // Two blocks; then one that claims to be longer than its packet.
  blocks.send(blocks.sound(97, [0, 32, 0, 16, 0, 8, 1, 2, 3]), blocks.sound(97, [0, 16, 1, 0, 5]));
  expect([plain.sounds, blocks.sounds]).toEqual([[[1, 2, 3]], [[1, 2], [3]]]);
});

const NOT_FOUND = "RTSP/1.0 404 Not Found\r\n\r\n";
test.each<[string, StreamEnd, Answers]>([
  ["knows no such stream", "refused", { instead: { DESCRIBE: NOT_FOUND } }],
  ["plays nothing", "refused", { instead: { PLAY: NOT_FOUND } }],
  ["knows another password", "refused", { question: "", password: "other" }],
  [
    "wants the password itself",
    "refused",
    { instead: { DESCRIBE: "RTSP/1.0 401 No\r\nWWW-Authenticate: Basic\r\n\r\n" } },
  ],
  ["has only sound", "unsupported", { description: A_LAW }],
  ["speaks another language", "lost", { instead: { DESCRIBE: "HTTP/1.1 200 OK\r\n\r\n" } }],
  ["announces too much", "lost", { instead: { DESCRIBE: "RTSP/1.0 200 OK\r\nContent-Length: 99999999\r\n\r\n" } }],
  ["never ends its head", "lost", { instead: { DESCRIBE: `RTSP/1.0 200 OK\r\n${"x".repeat(70_000)}` } }],
  ["says nothing", "lost", { instead: { DESCRIBE: "" } }],
  ["falls silent", "lost", {}],
])("a server that %s ends it once: %s", async (_, reason, answers) => {
  const { ends, asked, hangUp } = play(answers);
  await vi.advanceTimersByTimeAsync(10_100);
  hangUp();
  expect([ends, asked.filter((request) => request === "END")]).toEqual([[reason], ["END"]]);
});

test("a refused sound leaves the picture, and a server that answers no sign of life gets the next", async () => {
  const refused = { "SETUP rtsp://192.168.1.7/gate/sound": NOT_FOUND, GET_PARAMETER: "" };
  const { ends, asked, send, video } = play({ description: H264 + A_LAW, instead: refused });
  await settle();
  for (let second = 0; second < 31; second++) {
    send(video(second, NEXT));
    await vi.advanceTimersByTimeAsync(1000);
  }
  const methods = asked.map((request) => request.split(" ")[0]);
  expect([methods.slice(3), ends]).toEqual([["PLAY", "GET_PARAMETER", "GET_PARAMETER", "GET_PARAMETER"], []]);
});

test("cut and senseless packets change nothing", async () => {
  const { pictures, ends, send, video } = play();
  await settle();
  const odd = [[], [24], [24, 255, 255, 1], [28], [28, 0x85], [28, 0x45, 1], [0x65], [0]];
  send([0x24, 0, 0, 3, 0x80, 96, 0], [0x24, 9, 0, 0], ...odd.map((data) => video(0, data)));
  send(video(1, SPS, false), video(1, KEY));
  expect([pictures.length, ends]).toEqual([1, []]);
});
