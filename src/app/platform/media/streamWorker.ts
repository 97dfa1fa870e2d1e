import { debug } from "#app/base/debug";
import { bindUdpPortPair } from "../bindUdpPortPair";
import { connectTcp } from "../tcp";
import { decodeALaw, decodeMuLaw } from "./g711";
import type { StreamEnd } from "./openStream";
import { playRtsp } from "./playRtsp";
import { parseStreamAddress } from "./streamAddress";
import type { SoundTrack } from "./streamTracks";
import type { EncodedFrame } from "./videoUnpacker";

/** The first message starts the stream. Later ones set the audio output, or end the stream. */
export type StreamCommand =
  | { address: string; from: number; screen: WritableStream<VideoFrame> }
  | { audioPort?: MessagePort }
  | { isOver: true };
export type StreamReport = { playing: true } | { rate: number } | { ended: StreamEnd };

/** Maximum number of frames that wait for decoding on a slow phone. */
const MAX_QUEUE = 12;
/** After this many errors before the first frame, the stream is treated as unsupported. */
const MAX_ERRORS = 3;

const report = (message: StreamReport): void => postMessage(message);

/**
 * Shows frames as they arrive. After one that can't be decoded, or if too many wait, it skips to the next key frame.
 */
function createFrameRenderer(
  screen: WritableStream<VideoFrame>,
  seen: () => void,
  fail: () => void,
): (picture: EncodedFrame) => void {
  const writer = screen.getWriter();
  let decoder: VideoDecoder | undefined;
  let codec = "";
  let awaitsKey = true;
  let isPlaying = false;
  let failures = 0;

  const output = (frame: VideoFrame) => {
    seen();
    if (!isPlaying) report({ playing: true });
    isPlaying = true;
    writer.write(frame).catch(() => frame.close());
  };
  const error = () => {
    decoder = undefined;
    if (!isPlaying && ++failures === MAX_ERRORS) fail();
  };
  return (picture) => {
    if (decoder && decoder.decodeQueueSize > MAX_QUEUE) awaitsKey = true;
    if (!decoder || picture.codec !== codec) awaitsKey = true;
    if (awaitsKey && !picture.isKey) return;
    awaitsKey = false;
    if (!decoder || picture.codec !== codec) {
      if (decoder) decoder.close();
      codec = picture.codec;
      decoder = new VideoDecoder({ output, error });
      const config = { codec, optimizeForLatency: true };
      // An error of the decoder doesn't show whether it supports the codec.
      VideoDecoder.isConfigSupported(config).then(({ supported }) => supported || fail(), fail);
      decoder.configure(config);
    }
    const { isKey, time: timestamp, data } = picture;
    decoder.decode(new EncodedVideoChunk({ type: isKey ? "key" : "delta", timestamp, data }));
  };
}

/** Returns a function that decodes AAC. The samples arrive asynchronously. */
function aacDecoder({ rate, channels, config }: SoundTrack, onSamples: (samples: Float32Array) => void) {
  const decoder = new AudioDecoder({
    output(sound) {
      const samples = new Float32Array(sound.numberOfFrames);
      sound.copyTo(samples, { planeIndex: 0, format: "f32-planar" });
      sound.close();
      onSamples(samples);
    },
    error: (error) => debug("sound:", error.name),
  });
  const codec = `mp4a.40.${config[0] >> 3 || 2}`;
  decoder.configure({ codec, sampleRate: rate, numberOfChannels: channels, description: config });
  return (data: Uint8Array) => {
    if (decoder.state === "configured") decoder.decode(new EncodedAudioChunk({ type: "key", timestamp: 0, data }));
  };
}

let stream: ReturnType<typeof playRtsp> | undefined;
let audioPort: MessagePort | undefined;
let decodeSound: ((sound: Uint8Array) => void) | undefined;

function soundDecoder(track: SoundTrack): (sound: Uint8Array) => void {
  const sendSamples = (samples: Float32Array) => audioPort?.postMessage(samples);
  if (track.code === "aac") return aacDecoder(track, sendSamples);
  const decode = track.code === "pcma" ? decodeALaw : decodeMuLaw;
  return (sound) => sendSamples(decode(sound));
}

function start(url: string, from: number, screen: WritableStream<VideoFrame>) {
  const ended = (reason: StreamEnd): void => report({ ended: reason });
  const address = parseStreamAddress(url);
  if (!address) return ended("refused");
  if (!("VideoDecoder" in globalThis)) return ended("unsupported");
  const seen = () => stream?.seen();
  const picture = createFrameRenderer(screen, seen, () => {
    stream?.close();
    ended("unsupported");
  });
  let isRateReported = false;
  const sound = (bytes: Uint8Array, track: SoundTrack) => {
    if (!isRateReported) report({ rate: track.rate });
    isRateReported = true;
    if (!audioPort) return;
    decodeSound ??= soundDecoder(track);
    decodeSound(bytes);
  };
  stream = playRtsp(address, { connectTcp, bindPair: bindUdpPortPair }, { picture, sound, ended }, from);
}

addEventListener("message", ({ data }: MessageEvent<StreamCommand>) => {
  if ("address" in data) start(data.address, data.from, data.screen);
  else if ("isOver" in data) stream?.close();
  else audioPort = data.audioPort;
});
