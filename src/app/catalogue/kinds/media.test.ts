import { expect, test, vi } from "vitest";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { addAttachInfo } from "../attachDevice";
import { addVdeviceAttachInfo } from "../attachVdevice";
import { intercomDNAKEObj } from "./intercoms";
import { vBackgroundMusicObj } from "./music";
import { defenceObj } from "./zones";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

test("the actions of a music room contain the music host's id for the room", () => {
  const room: VdeviceRecord = { vdeviceId: 1, masterDeviceKey: "H", type: 47, channel: 2, remark: '{"roomId":"R"}' };
  const item = { deviceModel: room };
  const { jsonDefault, jsonAccordState, jsonAccordAlert, actionObject } = vBackgroundMusicObj.scene;
  const to = { recvId: "R", sendId: "ffffffffffffffffffff", channel: 2 };
  const power = { ...to, cmd: "SetDevStat", direction: "request" };
  expect(jsonDefault!(item)).toEqual({ ...power, arg: { devStat: "close" }, switch_ch: false });
  const open = jsonAccordState!("on", undefined, item);
  expect(open).toEqual({ ...power, arg: { devStat: "open" }, switch_ch: true });
  expect(actionObject!(open)).toEqual({ message: "", selectedIndex: 0 });

  const song = { media: { songId: 5, songName: "月光" }, mediaSrc: "localMusic" };
  const play = jsonAccordAlert!(song, room, 0)!;
  expect(play).toEqual({ ...to, cmd: "PlayLocalMusic", arg: song, switch_ch: true });
  expect(actionObject!(play)).toEqual({ message: "月光", selectedIndex: 0 });
  expect(jsonAccordAlert!({ ...song, mediaSrc: "cloudMusic" }, room, 0)!["cmd"]).toBe("PlayCloudMusic");
  expect(jsonAccordAlert!(undefined, room, 0)!["arg"]).toEqual({});
});

test("a camera has the icon of its model", () => {
  const pictureOf = (icon?: string) => {
    const stateInfo = JSON.stringify({ configuration: { icon } });
    const camera: DeviceRecord = { deviceKey: "C", sn: "KRVLeChange1", stateInfo };
    addAttachInfo(camera);
    return camera.attachInfo!.icon!({});
  };
  expect(["SphericalCamera_TP7", "SpearCamera_TF1", undefined].map(pictureOf)).toEqual([
    "tp7_camera",
    "d_bolt_camera",
    "d_bolt_camera",
  ]);
});

test("each alarm input of an indoor station is a separate sensor", () => {
  const input: VdeviceRecord = { vdeviceId: 1, masterDeviceKey: "U", type: 51, channel: 3 };
  addVdeviceAttachInfo(input);
  const { iconStateOn, isShowHomePage, scene, defence } = input.attachInfo!;
  expect([iconStateOn, isShowHomePage, scene.supportCommon]).toEqual(["smoke_lot", false, false]);
  const condition = { channel: 3, type: "51", alarm: true };
  expect(defence.sensorJsonDefault!({ channel: 3, deviceType: "51" })).toEqual(condition);
  expect(intercomDNAKEObj.defence.sensorObject!([condition, { channel: 1, alarm: true }]).message).toBe(" 1路 3路");
});

test("an action can arm or disarm a zone", () => {
  const { jsonDefault, jsonAccordState, actionObject, sceneActionArray } = defenceObj.scene;
  const labels = [jsonDefault!({}), jsonAccordState!("off", { defenceState: "enable" })].map((action) =>
    actionObject!(action),
  );
  expect(labels).toEqual([
    { message: "布防", state: 0, selectedIndex: 0 },
    { message: "撤防", state: 1, selectedIndex: 1 },
  ]);
  expect(sceneActionArray).toEqual([
    { defenceState: "enable", message: "布防" },
    { defenceState: "disable", message: "撤防" },
  ]);
});
