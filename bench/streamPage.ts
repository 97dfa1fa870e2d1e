import { openStream, type Stream } from "#app/platform/media/openStream";

export interface StreamWindow {
  /** Shows a stream. Returns the time until its first frame was shown (ms). */
  show(address: string): Promise<number>;
  /** Returns the number of frames shown so far. */
  shown(): number;
  close(): void;
}

let stream: Stream | undefined;
const video = document.querySelector("video")!;

const own: StreamWindow = {
  show(address) {
    const begun = performance.now();
    return new Promise((done, fail) => {
      stream = openStream(address, { playing() {}, ended: (reason) => fail(new Error(reason)) });
      video.srcObject = stream.picture;
      video.requestVideoFrameCallback((now) => done(now - begun));
    });
  },
  shown: () => video.getVideoPlaybackQuality().totalVideoFrames,
  close() {
    stream?.close();
    video.srcObject = null;
  },
};
Object.assign(window, own);
