import { asString } from "#app/base/asString";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { describeVirtual } from "../describe";
import { panelKey } from "../panels/panelKey";
import { channelEntry, listedSpeech } from "./channels";
import { channelList, channelMaster } from "./switches";

/** A music host; its rooms are virtual devices. */
export const backgaoundMusicObj = channelMaster(2, {
  picture: "d_backgroundMusic",
  group: "music",
  configComponent: "VirtualConfigBackgroungMusicView",
  isSupportReplace: false,
  ...channelList,
});

/** A command in the host's own language, to the room that it knows by the id in our room's remark. */
function command(record: HomeRecord | undefined, cmd: string, arg: Fields, isOn: boolean): Fields {
  const { remark, channel } = record as VdeviceRecord;
  return { cmd, recvId: parseRecord(remark)?.["roomId"], sendId: "f".repeat(20), arg, channel, switch_ch: isOn };
}

const power = (record: HomeRecord | undefined, isOn: boolean): Fields => ({
  ...command(record, "SetDevStat", { devStat: isOn ? "open" : "close" }, isOn),
  direction: "request",
});

export const vBackgroundMusicObj = describeVirtual({
  // A room that the host's report leaves out may be playing: a tap has to silence it.
  onOffState: (host, channel) => !host["channel_collection"] || channelEntry(host, channel)?.["switch"],
  speech: listedSpeech,
  picture: "backgroundMusic",
  group: "music",
  component: "BackgroundMusic",
  tap: "page",
  isShowHomePage: true,
  switchStateString: () => undefined,
  scene: {
    supportCommon: true,
    showSwitch: true,
    showAlert: true,
    actionComponent: "SceneBackgroundMusic",
    jsonDefault: ({ deviceModel }) => power(deviceModel, false),
    jsonAccordState: (state, _current, item) => power(item?.deviceModel, state === "on"),
    /** Here the editors hand over the chosen song and the room. */
    jsonAccordAlert(song, room) {
      const chosen = isRecord(song) ? structuredClone(song) : {};
      const cmd = chosen["mediaSrc"] === "localMusic" ? "PlayLocalMusic" : "PlayCloudMusic";
      return command(room as VdeviceRecord, cmd, chosen, true);
    },
    actionObject: ({ arg, switch_ch }) => ({
      message: asString(arg?.media?.songName),
      selectedIndex: switch_ch ? 0 : 1,
    }),
    stored: {
      read: (stored, { channel }) => (sameId(stored["channel"], channel) ? stored : undefined),
      first({ arg }, { deviceModel }) {
        if (arg?.devStat === "close") return undefined;
        // Without its channel it isn't taken for the room's action when it is read.
        const { channel: _channel, ...open } = power(deviceModel, true);
        return open;
      },
    },
  },
  touchControl: panelKey(16),
});
