/** Shows and sounds what the door station sends; its screens aren't there yet. */
export const VLCPlayer = {
  getWifiState(): void {},
  playVideoRtspUrl(_address: string): void {},
  startPlaying(): void {},
  stopPlaying(): void {},
  startRecording(): void {},
  stopRecording(): void {},
  finish(): void {},
  playAudio(_sound: Uint8Array): void {},
  recvVideoData(_frame: Uint8Array): void {},
  responseResult(_name: "unlock" | "monitorStopped" | "monitorAnswered", _flag: boolean): void {},
};
