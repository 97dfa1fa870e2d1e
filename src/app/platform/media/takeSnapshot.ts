/** Returns the current frame of a video as a JPEG, `undefined` before the first frame. */
export function takeSnapshot(video: HTMLVideoElement): Promise<Blob | undefined> {
  const { videoWidth: width, videoHeight: height } = video;
  if (!width) return Promise.resolve(undefined);
  const canvas = document.createElement("canvas");
  Object.assign(canvas, { width, height });
  canvas.getContext("2d")!.drawImage(video, 0, 0);
  return new Promise((done) => canvas.toBlob((picture) => done(picture ?? undefined), "image/jpeg", 0.9));
}
