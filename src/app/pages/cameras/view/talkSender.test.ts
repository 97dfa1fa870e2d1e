import { expect, test } from "vitest";
import { talkSender } from "./talkSender";

const second = (value: number) => new Uint8Array(8000).fill(value);

function setUp() {
  const sent: { sound: string; ok(): void; fail(text: string): void }[] = [];
  const failures: string[] = [];
  const sender = talkSender(
    (sound, ok, fail) => sent.push({ sound, ok, fail }),
    (message) => failures.push(message),
  );
  const heard = () => sent.map(({ sound }) => [...Buffer.from(sound, "base64")]);
  return { sender, sent, failures, heard };
}

test("sends audio sequentially in pieces of at least a second, and the rest at the end", () => {
  const { sender, sent, heard } = setUp();
  sender.add(second(1).subarray(1));
  expect(sent).toEqual([]);
  sender.add(new Uint8Array([2]));
  sender.add(second(3));
  sender.add(new Uint8Array([4]));
  expect(heard()).toEqual([[...second(1).subarray(1), 2]]);
  sent[0]!.ok();
  sender.add(new Uint8Array([5]));
  sender.flush();
  expect(sent).toHaveLength(2);
  sent[1]!.ok();
  expect(heard().slice(1)).toEqual([[...second(3), 4], [5]]);
});

test("reports an error once, and then sends nothing more", () => {
  const { sender, sent, failures } = setUp();
  sender.add(second(1));
  sender.add(second(2));
  sent[0]!.fail("网络请求失败");
  sender.flush();
  expect([sent.length, failures]).toEqual([1, ["网络请求失败"]]);
});
