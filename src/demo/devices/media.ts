import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import type { Home } from "../home/Home";
import { runOperation } from "../music/roomOperations";
import { channels } from "./channels";
import type { Device } from "./Device";
import type { DeviceKinds } from "./DeviceKind";
import { switchChannelCommand, writeChannels } from "./lamps";
import { handleIrCommand } from "./transponder";

/** Both IR blasters also measure temperature and humidity. */
const climate = { temperature: 23.5, humidness: 48 };

/** Room ids at the music host. */
const musicRooms = ["1", "2"].map((digit) => digit.repeat(20));

/** A music host also has its own protocol, which identifies a room by the id in the virtual device's `remark`. */
function writeMusic(device: Device, given: Fields): Fields {
  if (!given["cmd"]) return writeChannels(device, given);
  const isMeant = ({ remark }: VdeviceRecord) => parseRecord(remark)?.["roomId"] === given["recvId"];
  const { channel } = device.record.vdeviceList?.find(isMeant) ?? given;
  return writeChannels(device, switchChannelCommand(given["switch_ch"] === true, Number(channel)));
}

const turnMusic = (isOn: boolean, channel: number): Fields => ({
  ...{ cmd: "SetDevStat", direction: "request", recvId: musicRooms[channel], sendId: "f".repeat(20) },
  ...{ arg: { devStat: isOn ? "open" : "close" }, channel, switch_ch: isOn },
});

/** Applies a command to the rooms that the music host plays in. */
function playMusic({ music }: Home, { record, state }: Device, given: Fields): void {
  const rooms = music.hostOf(record.deviceKey)?.rooms ?? [];
  for (const { channel, switch: isOn } of recordsIn(state.function["channel_collection"]))
    rooms[channel]?.setOpen(isOn);
  const room = rooms.find(({ plan }) => plan.roomId === given["recvId"]);
  if (room) runOperation(room, given);
}

/** Infrared remotes, music and cameras, by type name. */
export const media = {
  infraredTransponder: {
    typeName: "红外转发器",
    function: climate,
    configuration: { learnedList: [{ code: "0", keyList: [] }] },
    channels: channels(
      ["空调", "V_TYPE_AIR"],
      ["电视", "V_TYPE_TV"],
      ["机顶盒", "V_TYPE_TVBOX"],
      ["风扇", "V_TYPE_FAN"],
      ["普通红外", "V_TYPE_COMMONINFRARED"],
      ["投影仪", "V_TYPE_PROJECTOR"],
    ),
    // Sending a key doesn't change the state.
    write: () => ({}),
    afterWrite: handleIrCommand,
  },
  infraredTransponderWifi: {
    typeName: "WiFi红外转发器",
    wifi: "INFRAREDTRANSPONDER",
    function: climate,
  },
  backgroundMusic: {
    typeName: "背景音乐",
    record: { channel: "wifi-w" },
    function: { channel_collection: musicRooms.map((_, channel) => ({ channel, switch: channel === 0 })) },
    channels: channels(["客厅音乐", "V_TYPE_BACKGROUND_MUSIC"], ["餐厅音乐", "V_TYPE_BACKGROUND_MUSIC"]).map(
      (room, channel) => ({ ...room, channel, remark: JSON.stringify({ roomId: musicRooms[channel] }) }),
    ),
    write: writeMusic,
    afterWrite: playMusic,
    onOffCommand: turnMusic,
    isOff: (state, room) =>
      recordsIn(state["channel_collection"]).some(({ channel, switch: isOn }) => channel === room && !isOn),
  },
  KRVLeChange: {
    typeName: "球型摄像头 TP7",
    record: { gatewayDeviceKey: "wifi", channel: "wifi" },
    function: {},
    configuration: { icon: "SphericalCamera_TP7" },
  },
  EscrowEzviz: {
    typeName: "C6HN互联网摄像机",
    record: { gatewayDeviceKey: "ezviz", channel: "wifi" },
    function: {},
    configuration: { icon: "SpearCamera_C6HN" },
  },
} satisfies DeviceKinds;
