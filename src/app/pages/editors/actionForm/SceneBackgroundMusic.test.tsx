// @vitest-environment happy-dom
import { render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ActionSheet } from "#app/automation/ActionSheet";
import { creatObjForVirtualDevice, withSelection, withSwitchAction } from "#app/automation/editorItem";
import { flags } from "#app/base/flags";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { vBackgroundMusicObj } from "#app/catalogue/kinds/music";
import { DLActionDeviceConfigPage } from "#app/pages/editors/step/DLActionDeviceConfigPage";
import { fakeStorage } from "#app/testing/fakeStorage";
import { asksToSave, open, press, pressedButtons, toasts } from "#app/testing/page";
import "./screens";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

const room = {
  vdeviceId: 1,
  masterDeviceKey: "H",
  type: 47,
  channel: 2,
  alias: "客厅音乐",
  remark: '{"roomId":"R"}',
  attachInfo: vBackgroundMusicObj,
} as VdeviceRecord;
const song = (songId: number | string, songName: string, mediaSrc?: string) => ({
  media: { songId, songName, singer: [{ name: "苏言" }] },
  ...(mediaSrc && { mediaSrc }),
});
const [moon, lake, old] = [song(1, "月光", "cloudMusic"), song(2, "湖边", "localMusic"), song(3, "湖边")];
const item = withSelection(creatObjForVirtualDevice(room));
const off = withSwitchAction(item, "off");
const playing = (entry: object) => ({ ...item, function: vBackgroundMusicObj.scene.jsonAccordAlert!(entry, room, 0)! });
const keep = (...songs: object[]) => fakeStorage.set("backgroundMusicMediaList", JSON.stringify(songs));

async function ask(asked: typeof item) {
  const ok = vi.fn<(action: Fields) => void>();
  render(<ActionSheet item={asked} okButton={ok} cancelButton={() => {}} />);
  await screen.findByRole("dialog", { name: "客厅音乐" });
  return ok;
}

test.each([
  ["selects the first song for a room that was off", off, "月光苏言", { cmd: "PlayCloudMusic", arg: moon }],
  [
    "distinguishes songs with the same name",
    playing({ ...old, media: { ...old.media, songId: "3" } }),
    "湖边苏言",
    { cmd: "PlayCloudMusic", arg: old },
  ],
  ["selects a local song", playing(lake), "湖边苏言", { cmd: "PlayLocalMusic", arg: lake }],
  [
    "still offers a selected song that was removed from the list",
    playing(song(9, "旧书店")),
    "旧书店苏言",
    { arg: song(9, "旧书店") },
  ],
])("%s", async (_, asked, shown, action) => {
  keep(moon, lake, old);
  const ok = await ask(asked);
  await vi.waitFor(() => expect(pressedButtons()).toEqual([shown]));
  press("确定");
  expect(ok.mock.lastCall![0]).toMatchObject({ recvId: "R", channel: 2, switch_ch: true, ...action });
});

test("shows a message if there are no songs, and loads them again on a tap", async () => {
  const ok = await ask(off);
  press("确定");
  expect([toasts, ok.mock.calls]).toEqual([["请选择一首歌"], []]);
  keep(lake);
  press(/^暂无数据/);
  expect(pressedButtons()).toEqual(["湖边苏言"]);
});

test.each([
  ["is new", creatObjForVirtualDevice(room)],
  ["was switched off", off],
])("a linkage's editor selects no song if the music room %s", async (_, device) => {
  flags.__login__ = true;
  keep(moon, lake);
  const saveButton = vi.fn();
  open(DLActionDeviceConfigPage, { device, saveButton });
  await screen.findByText("月光");
  expect(pressedButtons()).toEqual([]);
  press("保存");
  expect([toasts, saveButton.mock.calls]).toEqual([["请选择一个状态"], []]);
  press(/^湖边/);
  press("保存");
  expect(saveButton.mock.lastCall![0].function).toMatchObject({ cmd: "PlayLocalMusic", arg: lake });
});

test("a linkage's editor only opens the unsaved-changes prompt if the user has selected another song", async () => {
  flags.__login__ = true;
  keep(moon, lake);
  open(DLActionDeviceConfigPage, { device: playing(lake), saveButton: vi.fn() });
  await vi.waitFor(() => expect(pressedButtons()).toEqual(["湖边苏言"]));
  expect(asksToSave()).toBe(false);
  press(/^月光/);
  expect(asksToSave()).toBe(true);
});
