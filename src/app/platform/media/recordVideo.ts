/** With all codecs: for "video/mp4" alone, Chromium creates files that few phones can play. */
const FORMATS = [
  "video/mp4;codecs=avc1.42E01F,mp4a.40.2",
  "video/mp4;codecs=avc1.42E01F,opus",
  "video/mp4;codecs=avc1.42E01F",
  "video/webm",
];

/** Records these tracks until it is stopped. Calls `done` with `undefined` if there is no data. */
export function recordVideo(tracks: MediaStreamTrack[], done: (film: Blob | undefined) => void): { stop(): void } {
  const mimeType = FORMATS.find((format) => MediaRecorder.isTypeSupported(format));
  const recorder = new MediaRecorder(new MediaStream(tracks), { mimeType });
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => data.size > 0 && parts.push(data);
  recorder.onstop = () => done(parts.length > 0 ? new Blob(parts, { type: recorder.mimeType }) : undefined);
  recorder.start();
  return { stop: () => recorder.state !== "inactive" && recorder.stop() };
}
