/** Named in full: of "video/mp4" alone Chromium makes what few phones play. */
const FORMATS = [
  "video/mp4;codecs=avc1.42E01F,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,opus",
  "video/mp4;codecs=avc1.42E01F",
  "video/webm",
];

/** Makes a film of these tracks until it is stopped; none where this browser can't, or nothing came. */
export function recordVideo(tracks: MediaStreamTrack[], done: (film: Blob | undefined) => void): { stop(): void } {
  const mimeType = FORMATS.find((format) => MediaRecorder.isTypeSupported(format));
  const recorder = new MediaRecorder(new MediaStream(tracks), { mimeType });
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => data.size > 0 && parts.push(data);
  recorder.onstop = () => done(parts.length > 0 ? new Blob(parts, { type: recorder.mimeType }) : undefined);
  recorder.start();
  return { stop: () => recorder.state !== "inactive" && recorder.stop() };
}
