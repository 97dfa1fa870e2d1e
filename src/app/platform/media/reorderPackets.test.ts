import { expect, test } from "vitest";
import { reorderPackets } from "./reorderPackets";
import type { RtpPacket } from "./rtpPacket";

const from = (first: number, count: number) => Array.from({ length: count }, (_, at) => (first + at) & 0xffff);

test.each<[what: string, sent: number[], taken: number[]]>([
  ["out of order, while the numbers wrap around", [65_534, 0, 65_535, 2, 1], [65_534, 65_535, 0, 1, 2]],
  ["late or twice", [5, 6, 6, 4, 7], [5, 6, 7]],
  ["after a lost one", [1, ...from(3, 20), 2], [1, ...from(3, 20)]],
  [
    "with new numbers, higher or lower",
    [9000, ...from(50, 20), ...from(30_000, 20)],
    [9000, ...from(50, 20), ...from(30_000, 20)],
  ],
])("passes packets on that arrive %s", (_, sent, taken) => {
  const found: number[] = [];
  const take = reorderPackets(({ number }) => found.push(number), 16);
  for (const number of sent) take({ number } as RtpPacket);
  expect(found).toEqual(taken);
});
