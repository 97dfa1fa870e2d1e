import { hearDatagrams, type Listener } from "./datagrams";
import { inLanguage } from "./inLanguage";

/** What plays music in a house tells of itself, each after its own time (ms). */
const HOSTS = [
  { deviceId: "6C0000000001", deviceName: "客厅音乐", after: 0 },
  { deviceId: "6C0000000002", deviceName: "露台音乐", after: 3000 },
];

/** Music hosts on the home's network, for whoever looks for them. */
export const startMusicHosts = (port: number): Promise<Listener> =>
  hearDatagrams(port, ({ cmd }, answer) => {
    if (cmd !== "findMusicHosts") return;
    for (const { after, ...host } of HOSTS) {
      const arg = { ...inLanguage(host), deviceIp: "127.0.0.1", gatewayType: "backgroundMusic" };
      setTimeout(answer, after, { cmd: "musicHost", arg }).unref();
    }
  });
