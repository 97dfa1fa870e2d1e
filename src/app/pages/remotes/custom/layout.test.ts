import { expect, test } from "vitest";
import { gridKeysOf } from "./gridKeysOf";
import { type Layout, layoutText, nextKeyCode, readLayout, upsertKey } from "./layout";

const key = (keyCode: number, name = `k${keyCode}`) => ({ name, keyCode });

test.each<[what: string, text: unknown, layout: Layout | undefined]>([
  ["no text", undefined, undefined],
  ["invalid JSON", '{"btnList":[', undefined],
  ["no object", "null", undefined],
  ["no list", '{"btnList":7,"learnType":"TV"}', { btnList: [], learnType: "TV" }],
  ["an unknown appliance", '{"btnList":[],"learnType":"constructor"}', { btnList: [] }],
  [
    "buttons without a code, a name or an icon",
    '{"btnList":[null,{"name":"x"},{"keyCode":-1},{"keyCode":"8","img":null},{"name":"a","img":3,"keyCode":0}]}',
    { btnList: [key(8, ""), { name: "a", img: 3, keyCode: 0 }] },
  ],
  [
    "a duplicate code",
    JSON.stringify({ btnList: [key(1, "old"), key(2), key(1, "new")] }),
    { btnList: [key(1, "new"), key(2)] },
  ],
])("parses a stored layout with %s", (_, text, layout) => expect(readLayout(text)).toEqual(layout));

test("a layout is written in the stored format", () => {
  const keys = [{ keyCode: 0, img: 1, name: "开机" }, key(100, "午睡")];
  const text = '{"btnList":[{"name":"开机","img":1,"keyCode":0},{"name":"午睡","keyCode":100}],"learnType":"AIR"}';
  expect(layoutText(keys, "AIR")).toBe(text);
});

test("a button that is taught again keeps its position", () => {
  expect(upsertKey([key(0), key(8), key(100)], key(8, "new"))).toEqual([key(0), key(8, "new"), key(100)]);
});

test.each([
  [[], 100],
  [[0, 1, 51, 52], 100],
  [[0, 100, 8], 101],
  [[100, 102], 103],
])("a button that is added to %j gets the code %i", (codes, next) => {
  expect(nextKeyCode(codes.map((code) => key(code)))).toBe(next);
});

test.each<[Layout, codes: number[], hasPad: boolean]>([
  [{ btnList: [key(0), key(6), key(7)], learnType: "TV" }, [0, 7], true],
  [{ btnList: [key(0), key(7)], learnType: "TVBOX" }, [0, 7], false],
  [{ btnList: [key(2), key(3)], learnType: "AIR" }, [2, 3], false],
  [{ btnList: [key(2)] }, [2], false],
])("arrow buttons are shown below the others if the appliance has them: %j", (layout, codes, hasPad) => {
  const drawn = gridKeysOf(layout);
  expect([drawn.keys.map(({ code }) => code), drawn.hasPad]).toEqual([codes, hasPad]);
});
