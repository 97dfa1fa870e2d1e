import { expect, test } from "vitest";
import { asString } from "#app/base/asString";
import { listWith, maybeId, maybeRecord, maybeText, recordWith, requiredId, stringOrNumber } from "./replyParsers";

const read = recordWith({
  sn: stringOrNumber,
  roomId: maybeId,
  version: maybeText,
  configuration: maybeRecord,
  list: listWith({ id: requiredId, name: asString }),
});
const NOTHING = { list: [] };

test.each<[sent: unknown, taken: object]>([
  [
    { sn: 7, roomId: "3", version: "1.2", configuration: { a: 1 } },
    { sn: 7, roomId: "3", version: "1.2", configuration: { a: 1 }, list: [] },
  ],
  [
    { sn: "", roomId: "", version: "" },
    { sn: "", version: "", list: [] },
  ],
  [
    { sn: null, roomId: null, version: null, configuration: null, list: null },
    { sn: null, list: [] },
  ],
  [{ sn: {}, roomId: [], version: 3, configuration: "{}", list: { id: 1 } }, NOTHING],
  [
    { list: [null, 3, { id: 1, name: 2 }, {}] },
    {
      list: [
        { id: 1, name: "2" },
        { id: "", name: "" },
      ],
    },
  ],
  [{ more: 1 }, { more: 1, list: [] }],
  [undefined, NOTHING],
])("treats invalid fields as missing in %j", (sent, taken) => {
  expect(read(sent)).toEqual(taken);
});

test("reading an undeclared field of a reply doesn't compile", () => {
  const reply = read({ sn: "S", list: [{ id: 1 }] });
  // @ts-expect-error: misspelled
  expect(reply.Sn).toBe(undefined);
  // @ts-expect-error: misspelled
  expect(reply.list[0]?.ids).toBe(undefined);
  // @ts-expect-error: misspelled
  const { lists } = reply;
  expect(lists).toBe(undefined);
});
