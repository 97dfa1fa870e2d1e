import { inLanguage } from "../language/inLanguage";
import { type Listener, listenUdpJson } from "../network/datagrams";
import type { MusicHosts } from "./MusicHosts";

/** Music hosts reply to a search, each after its own delay. */
export const startMusicSearch = (port: number, music: MusicHosts): Promise<Listener> =>
  listenUdpJson(port, ({ cmd }, answer) => {
    if (cmd !== "findMusicHosts") return;
    for (const { deviceId, deviceName, after, isSilent } of music.all) {
      if (isSilent) continue;
      const arg = { deviceId, deviceName: inLanguage(deviceName), deviceIp: "127.0.0.1" };
      setTimeout(answer, after, { cmd: "musicHost", arg: { ...arg, gatewayType: "backgroundMusic" } }).unref();
    }
  });
