import { beforeEach, expect, test, vi } from "vitest";
import { clearAlbum, deleteCapture, listCaptures, saveCapture } from "./cameraAlbum";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("./database"), async () => (await import("#app/testing/databaseFake")).databaseOn(store));
beforeEach(() => store.clear());

test("lists only the camera's own captures, newest first, and deletes only the selected one", async () => {
  const picture = new Blob(["picture"]);
  const film = new Blob(["film"]);
  await saveCapture("C1", { taken: 1000, picture });
  await saveCapture("C12", { taken: 1500, picture });
  await saveCapture("C1", { taken: 2000, picture, film, length: 3 });
  await saveCapture("C1", { taken: 2000, picture });

  const shots = await listCaptures("C1");
  expect(shots.map(({ taken, film }) => [taken, film !== undefined])).toEqual([
    [2000, false],
    [2000, true],
    [1000, false],
  ]);
  await deleteCapture(shots[1]!.id);
  expect((await listCaptures("C1")).map(({ taken }) => taken)).toEqual([2000, 1000]);
  await clearAlbum("C1");
  expect([await listCaptures("C1"), (await listCaptures("C12")).length]).toEqual([[], 1]);
});

test("saves captures even if the browser can't store a Blob, as in a private tab", async () => {
  const set = store.set.bind(store);
  vi.spyOn(store, "set").mockImplementation((key, value) => {
    if (Object.values(value as object).some((part) => part instanceof Blob)) throw new Error("no Blob");
    return set(key, value);
  });
  const [picture, film] = [new Blob(["picture"], { type: "image/jpeg" }), new Blob(["film"], { type: "video/mp4" })];
  await saveCapture("C1", { taken: 1000, picture, film, length: 3 });
  const [shot] = await listCaptures("C1");
  const told = [shot!.picture, shot!.film!].map(async (file) => [file.type, await file.text()]);
  expect(await Promise.all(told)).toEqual([
    ["image/jpeg", "picture"],
    ["video/mp4", "film"],
  ]);
});
