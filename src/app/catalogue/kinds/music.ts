import { asString } from "#app/base/asString";
import { isRecord, parseRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { describeVirtual } from "../describe";
import { panelKeyBinding } from "../panels/panelKeyBinding";
import { channelEntry, listedSpeech } from "./channels";
import { channelList, describeChannelMaster } from "./switches";

/** A music host; its rooms are virtual devices. */
export const backgaoundMusicObj = describeChannelMaster(2, {
  picture: "d_backgroundMusic",
  group: "music",
  configComponent: "VirtualConfigBackgroungMusicView",
  isSupportReplace: false,
  ...channelList,
});

/** Returns a command in the music host's protocol. The host's id for the room is in the record's `remark`. */
function command(record: HomeRecord | undefined, cmd: string, arg: Fields, isOn: boolean): Fields {
  const { remark, channel } = record as VdeviceRecord;
  return { cmd, recvId: parseRecord(remark)?.["roomId"], sendId: "f".repeat(20), arg, channel, switch_ch: isOn };
}

const power = (record: HomeRecord | undefined, isOn: boolean): Fields => ({
  ...command(record, "SetDevStat", { devStat: isOn ? "open" : "close" }, isOn),
  direction: "request",
});

export const vBackgroundMusicObj = describeVirtual({
  // A room that is missing in the host's report may be playing, so a tap must switch it off.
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
    /** Gets the selected song and the room. */
    jsonAccordAlert(song, room) {
      const arg = isRecord(song) ? structuredClone(song) : {};
      const cmd = arg["mediaSrc"] === "localMusic" ? "PlayLocalMusic" : "PlayCloudMusic";
      return command(room as VdeviceRecord, cmd, arg, true);
    },
    actionObject: ({ arg, switch_ch }) => ({
      message: asString(arg?.media?.songName),
      selectedIndex: switch_ch ? 0 : 1,
    }),
    stored: {
      read: (stored, { channel }) => (sameId(stored["channel"], channel) ? stored : undefined),
      first({ arg }, { deviceModel }) {
        if (arg?.devStat === "close") return undefined;
        // The channel is removed, so that editors don't read this command as the room's action.
        const { channel: _channel, ...open } = power(deviceModel, true);
        return open;
      },
    },
  },
  touchControl: panelKeyBinding(16),
});

export const musicKinds = {
  backgroundMusic: backgaoundMusicObj,
};
