import { createHash } from "node:crypto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { UdpPortPairHandlers } from "../bindUdpPortPair";
import type { TcpHandlers } from "../tcp";
import type { StreamEnd } from "./openStream";
import { playRtsp } from "./playRtsp";
import { parseStreamAddress } from "./streamAddress";
import type { EncodedFrame } from "./videoUnpacker";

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

const methods = (asked: string[]) => asked.map((request) => request.split(" ")[0]);
const annexB = (...units: number[][]) => units.flatMap((unit) => [0, 0, 0, 1, ...unit]);
const md5 = (text: string) => createHash("md5").update(text).digest("hex");

interface ServerOptions {
  description?: string;
  /** Replaces the default reply to a method, or to a request for one URL. */
  instead?: Record<string, string>;
  /** Makes the server require a login. Contains the fields of its challenge after realm and nonce. */
  question?: string;
  password?: string;
  session?: string;
  /** Its reply to SETUP over TCP, if it sends only over UDP. */
  udpOnly?: string;
}

/** Starts a player, with a fake server that replies immediately. */
function play({
  description = H264,
  instead = {},
  question,
  password = "secret",
  session = "7;timeout=20",
  udpOnly,
}: ServerOptions = {}) {
  const asked: string[] = [];
  const pictures: EncodedFrame[] = [];
  const sounds: number[][] = [];
  const ends: StreamEnd[] = [];
  const pairs: UdpPortPairHandlers[] = [];
  const greeted: number[][] = [];
  let closingMessage = "";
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
    if (udpOnly && transport.includes("TCP")) return say(`RTSP/1.0 ${udpOnly}\r\n\r\n`);
    const own = udpOnly ? `;server_port=${6000 + 2 * pairs.length}` : "";
    const lines = [`Session: ${session}`, transport + own, `Content-Length: ${body.length}`];
    say(`RTSP/1.0 200 OK\r\n${lines.join("\r\n")}\r\n\r\n${body}`);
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

  const address = parseStreamAddress("rtsp://me:secret@192.168.1.7/gate")!;
  const connect = (_host: string, _port: number, handlers: TcpHandlers) => {
    player = handlers;
    queueMicrotask(handlers.connect);
    return {
      write: (bytes: Uint8Array) => Boolean(queueMicrotask(() => answer(new TextDecoder().decode(bytes)))) || true,
      sendOnClose(text: string) {
        closingMessage = text;
      },
      destroy: () => void asked.push("END"),
    };
  };
  const bindPair = (_connection: string, handlers: UdpPortPairHandlers) => {
    const place = pairs.push(handlers) - 1;
    queueMicrotask(() => handlers.bound(50_000 + 2 * place));
    return {
      greet: (port: number) => void greeted.push([place, port]),
      close: () => void asked.push(`FREE ${place}`),
    };
  };
  const ways = { connectTcp: connect, bindPair };
  const stream = playRtsp(address, ways, {
    picture: (picture) => pictures.push(picture),
    sound: (sound) => sounds.push([...sound]),
    ended: (reason) => ends.push(reason),
  });
  return {
    ...{ asked, pictures, sounds, ends, stream, say, pairs, greeted },
    video: (time: number, data: number[], isLast?: boolean) => packet(0, 96, time, data, isLast),
    sound: (payload: number, data: number[]) => packet(2, payload, 0, data),
    lose: () => number++,
    send: (...packets: number[][]) => player.data(Uint8Array.from(packets.flat())),
    hangUp: () => player.close(true),
    /** Returns the request that the host sends if the page disappears now, and whether the server would accept it. */
    farewell: () => [closingMessage.split("\r\n")[0], isKnown(closingMessage)],
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
const settle = () => vi.advanceTimersByTimeAsync(1);

test.each(["", ', qop="auth", algorithm=MD5'])(
  "logs in by digest%s and sends keep-alive requests",
  async (question) => {
    const { asked, ends, send, video, stream, farewell } = play({ description: H264 + A_LAW, question });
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
    expect(farewell()).toEqual(["TEARDOWN rtsp://192.168.1.7/gate RTSP/1.0", true]);
    stream.close();
    await vi.advanceTimersByTimeAsync(60_000);
    expect([methods(asked).slice(6), farewell()[0], ends]).toEqual([["TEARDOWN", "END"], "", []]);
    const numbers = asked.slice(0, -1).map((request) => Number(/CSeq: (\d+)/.exec(request)?.[1]));
    expect(numbers).toEqual([1, 2, 3, 4, 5, 6, 7]);
  },
);

test("assembles frames from single, joined and split units, even if the data arrives byte by byte", async () => {
  const { pictures, send, video } = play();
  await settle();
  const joined = [24, 0, SPS.length, ...SPS, 0, PPS.length, ...PPS];
  const bytes = [
    // Nothing can be shown before a key frame.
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

test("continues with a key frame after a lost packet, and repeats the parameter sets", async () => {
  const { pictures, send, video, lose } = play();
  await settle();
  send(video(1, SPS, false), video(1, PPS, false), video(1, KEY));
  lose();
  send(video(2, NEXT), video(3, KEY), video(4, NEXT));
  expect(pictures.map(({ data }) => [...data])).toEqual([annexB(SPS, PPS, KEY), annexB(SPS, PPS, KEY), annexB(NEXT)]);
});

test("assembles H.265 frames and returns their codec", async () => {
  const { pictures, send, video } = play({ description: H265 });
  await settle();
  const sps = [0x42, 1, 1, 1, 0x60, 0, 0, 3, 0, 0x90, 0, 0, 3, 0, 0, 3, 0, 0x5d, 0xa0];
  send(video(1, [0x60, 1, 0, sps.length, ...sps, 0, 3, 0x44, 1, 9], false));
  send(video(1, [0x62, 1, 0x93, 7], false), video(1, [0x62, 1, 0x53, 8]));
  expect(pictures.map(({ codec, data }) => [codec, [...data]])).toEqual([
    ["hev1.1.6.L93.90", annexB(sps, [0x44, 1, 9], [0x26, 1, 7, 8])],
  ]);
});

test("extracts audio from its packets", async () => {
  const plain = play({ description: H264 + A_LAW });
  const blocks = play({ description: H264 + AAC });
  await settle();
  plain.send(plain.sound(8, [1, 2, 3]), plain.sound(9, [4]));
  // Two units, then one that claims to be longer than its packet.
  blocks.send(blocks.sound(97, [0, 32, 0, 16, 0, 8, 1, 2, 3]), blocks.sound(97, [0, 16, 1, 0, 5]));
  expect([plain.sounds, blocks.sounds]).toEqual([[[1, 2, 3]], [[1, 2], [3]]]);
});

const NOT_FOUND = "RTSP/1.0 404 Not Found\r\n\r\n";
const movedTo = (address: string) => `RTSP/1.0 302 Moved\r\nLocation: ${address}\r\n\r\n`;
test.each<[string, StreamEnd, ServerOptions]>([
  ["doesn't have the stream", "refused", { instead: { DESCRIBE: NOT_FOUND } }],
  ["rejects PLAY", "refused", { instead: { PLAY: NOT_FOUND } }],
  ["rejects the password", "refused", { question: "", password: "other" }],
  [
    "accepts only an unencrypted password",
    "refused",
    { instead: { DESCRIBE: "RTSP/1.0 401 No\r\nWWW-Authenticate: Basic\r\n\r\n" } },
  ],
  ["has only audio", "unsupported", { description: A_LAW }],
  ["uses another protocol", "lost", { instead: { DESCRIBE: "HTTP/1.1 200 OK\r\n\r\n" } }],
  [
    "replies with 60,000 spaces",
    "lost",
    { instead: { DESCRIBE: `RTSP/1.0 200 OK\r\nX:${" ".repeat(60_000)}x\r\n\r\n` } },
  ],
  ["redirects to the internet", "refused", { instead: { DESCRIBE: movedTo("rtsp://9.9.9.9/gate") } }],
  [
    "announces a reply that is too long",
    "lost",
    { instead: { DESCRIBE: "RTSP/1.0 200 OK\r\nContent-Length: 99999999\r\n\r\n" } },
  ],
  ["never ends its headers", "lost", { instead: { DESCRIBE: `RTSP/1.0 200 OK\r\n${"x".repeat(70_000)}` } }],
  ["never replies", "lost", { instead: { DESCRIBE: "" } }],
  ["stops sending", "lost", {}],
])("a server that %s ends the stream once: %s", async (_, reason, answers) => {
  const { ends, asked, hangUp } = play(answers);
  await vi.advanceTimersByTimeAsync(10_100);
  hangUp();
  expect([ends, asked.filter((request) => request === "END")]).toEqual([[reason], ["END"]]);
});

test("plays the video without a rejected audio track, and sends keep-alive requests even without replies", async () => {
  const refused = { "SETUP rtsp://192.168.1.7/gate/sound": NOT_FOUND, GET_PARAMETER: "" };
  const { ends, asked, send, video, stream } = play({ description: H264 + A_LAW, instead: refused });
  await settle();
  for (let second = 0; second < 31; second++) {
    stream.seen();
    send(video(second, NEXT));
    await vi.advanceTimersByTimeAsync(1000);
  }
  stream.close();
  await settle();
  const signs = ["GET_PARAMETER", "GET_PARAMETER", "GET_PARAMETER"];
  expect([methods(asked).slice(3), ends]).toEqual([["PLAY", ...signs, "TEARDOWN", "END"], []]);
});

test("ignores truncated and invalid packets", async () => {
  const { pictures, ends, send, video } = play();
  await settle();
  const odd = [[], [24], [24, 255, 255, 1], [28], [28, 0x85], [28, 0x45, 1], [0x65], [0]];
  send([0x24, 0, 0, 3, 0x80, 96, 0], [0x24, 9, 0, 0], ...odd.map((data) => video(0, data)));
  send(video(1, SPS, false), video(1, KEY));
  expect([pictures.length, ends]).toEqual([1, []]);
});

test("ends a session that the server creates only after the stream was closed", async () => {
  const { asked, say, stream } = play({ session: "", instead: { SETUP: "" } });
  await settle();
  stream.close();
  await settle();
  expect(methods(asked)).toEqual(["DESCRIBE", "SETUP"]);
  say("RTSP/1.0 200 OK\r\nSession: 9\r\n\r\n");
  await settle();
  expect([methods(asked).slice(2), asked[2]]).toEqual([["TEARDOWN", "END"], expect.stringContaining("Session: 9\r\n")]);
});

test("closes the connection even if the server doesn't confirm TEARDOWN, which the host then repeats", async () => {
  const { asked, stream, farewell } = play({ instead: { TEARDOWN: "" } });
  await settle();
  stream.close();
  await vi.advanceTimersByTimeAsync(2000);
  expect([methods(asked).slice(3), farewell()[0]]).toEqual([["TEARDOWN", "END"], expect.stringContaining("TEARDOWN")]);
});

/** Returns a packet as a datagram, without its header for TCP. */
const alone = (packet: number[]) => Uint8Array.from(packet.slice(4));

const REJECTED = "461 Unsupported Transport";
test.each([REJECTED, "400 Bad Request"])("a server that rejects TCP with %s sends over UDP", async (udpOnly) => {
  const { asked, pictures, sounds, ends, pairs, greeted, stream, video, sound, lose } = play({
    description: H264 + A_LAW,
    udpOnly,
  });
  await settle();
  const transports = asked.flatMap((request) => /Transport: (.*)/.exec(request)?.[1] ?? []);
  expect(transports).toEqual([
    "RTP/AVP/TCP;unicast;interleaved=0-1",
    "RTP/AVP;unicast;client_port=50000-50001",
    "RTP/AVP;unicast;client_port=50002-50003",
  ]);
  expect(greeted).toEqual([
    [0, 6002],
    [1, 6004],
  ]);

  // The packet numbers wrap around after the second packet.
  const [sps, pps, key, next, late] = [SPS, PPS, KEY, NEXT, NEXT].map((unit, at) =>
    video(at < 3 ? 1 : at, unit, at > 1),
  );
  for (const packet of [sps, key, pps, pps, late, next]) pairs[0].data(alone(packet));
  expect(pictures.map(({ data }) => [...data])).toEqual([annexB(SPS, PPS, KEY), annexB(NEXT), annexB(NEXT)]);
  lose();
  for (let time = 10; time < 30; time++) pairs[0].data(alone(video(time, time === 20 ? KEY : NEXT)));
  expect(pictures.slice(3).map(({ isKey }) => isKey)).toEqual([true, ...Array(9).fill(false)]);
  pairs[1].data(alone(sound(8, [1, 2])));
  expect(sounds).toEqual([[1, 2]]);

  stream.close();
  await settle();
  expect([methods(asked).slice(5), ends]).toEqual([["FREE", "FREE", "TEARDOWN", "END"], []]);
});

test("over UDP, a lost audio packet delays the next one only until another arrives", async () => {
  const { sounds, pairs, sound, lose } = play({ description: H264 + A_LAW, udpOnly: REJECTED });
  await settle();
  const receive = (code: number) => pairs[1].data(alone(sound(8, [code])));
  receive(1);
  lose();
  receive(2);
  receive(3);
  expect(sounds).toEqual([[1], [2], [3]]);
});

test("follows a redirect, and sends the login only to the same address", async () => {
  const gate = "DESCRIBE rtsp://192.168.1.7/gate";
  const near = play({ instead: { [gate]: movedTo("rtsp://192.168.1.7:8554/live") }, question: "" });
  const far = play({ instead: { [gate]: movedTo("rtsp://192.168.1.8/live") }, question: "" });
  const round = play({ instead: { DESCRIBE: movedTo("rtsp://192.168.1.7/gate") } });
  await settle();
  expect(methods(near.asked)).toEqual(["DESCRIBE", "END", "DESCRIBE", "DESCRIBE", "SETUP", "PLAY"]);
  expect([methods(far.asked), far.ends]).toEqual([["DESCRIBE", "END", "DESCRIBE", "END"], ["refused"]]);
  expect([methods(round.asked).filter((each) => each === "END").length, round.ends]).toEqual([4, ["refused"]]);
  near.send(near.video(1, SPS, false), near.video(1, KEY));
  near.stream.close();
  await settle();
  expect([near.pictures.length, near.asked.at(-1)]).toEqual([1, "END"]);
});

test.each(["the connection", "datagrams"])(
  "detects the end of a stream immediately, from a message over %s",
  async (way) => {
    const isLoose = way === "datagrams";
    const { ends, send, pairs } = play({ description: H264 + A_LAW, udpOnly: isLoose ? REJECTED : undefined });
    await settle();
    // An empty report, and one with a BYE packet.
    const report = [0x80, 200, 0, 1, 0, 0, 0, 7];
    const bye = [...report, 0x81, 203, 0, 1, 0, 0, 0, 7];
    const say = (track: number, bytes: number[]) =>
      isLoose ? pairs[track].data(Uint8Array.from(bytes)) : send([0x24, 2 * track + 1, 0, bytes.length, ...bytes]);
    say(0, report);
    say(1, bye);
    expect(ends).toEqual([]);
    say(0, bye);
    expect(ends).toEqual(["lost"]);
  },
);

test.each<[picture: string, at: number, end: StreamEnd]>([
  ["no frame", 0, "unsupported"],
  ["one late frame", 19, "lost"],
])("ends after 20 s without a new frame, if the data contains %s", async (_, at, end) => {
  const { ends, send, video, stream } = play();
  await settle();
  for (let second = 0; second < at + 20; second++) {
    expect(ends).toEqual([]);
    if (at > 0 && second === at) stream.seen();
    send(video(second, NEXT));
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(ends).toEqual([end]);
});

test.each<[session: string, signs: number]>([
  ["7", 20],
  ["7;timeout=0", 120],
  ["7;timeout=31536000", 4],
  ["7;timeout=soon", 20],
  ["7; timeout=100;x", 12],
])(
  'a session "%s" gets %i keep-alive requests in 10 minutes, and ends when no more frames arrive',
  async (session, signs) => {
    const { asked, ends, send, video, stream } = play({ session });
    await settle();
    for (let second = 0; second < 600; second++) {
      stream.seen();
      send(video(second, NEXT));
      await vi.advanceTimersByTimeAsync(1000);
    }
    const sent = asked.filter((request) => request.startsWith("GET_PARAMETER"));
    expect([sent.length, sent.every((request) => request.includes("\r\nSession: 7\r\n")), ends]).toEqual([
      signs,
      true,
      [],
    ]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(ends).toEqual(["lost"]);
  },
);

test("ignores parameter sets that are too large", async () => {
  const { pictures, send, video } = play();
  await settle();
  const large = [...SPS, ...Array(9000).fill(1)];
  send(video(1, large, false), video(1, KEY), video(2, SPS, false), video(2, KEY));
  expect(pictures.map(({ data }) => [...data])).toEqual([annexB(SPS, KEY)]);
});
