import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { doorCall, VLCPlayer } from "./VLCPlayer";

const media = vi.hoisted(() => ({ open: 0, listening: 0, fail: (_fault: string) => {}, see() {} }));
vi.mock(import("./media/openStream"), () => ({
  openStream(_address: string, { playing }: { playing(): void }) {
    media.open++;
    media.see = playing;
    let isOpen = true;
    const halt = () => {
      if (isOpen) media.open--;
      isOpen = false;
    };
    return { picture: {}, mute() {}, halt, close: halt } as never;
  },
}));
vi.mock(import("./media/sound"), () => ({
  openMicrophone(_heard, failed) {
    media.listening++;
    media.fail = failed as typeof media.fail;
    return { close: () => media.listening-- };
  },
}));

const commands: unknown[] = [];
addListener("intercom_native_command", (command) => commands.push(command));
const outcomes: unknown[] = [];
addListener("doorUnlocked", (isOpen) => outcomes.push(isOpen));

function stream(isAsked = false): void {
  VLCPlayer.responseResult("monitorStopped", true);
  VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", isAsked);
  VLCPlayer.startPlaying();
}

beforeEach(() => {
  VLCPlayer.finish();
  commands.length = outcomes.length = 0;
});

test("answers a ring only once, and closes all media when the call ends", () => {
  stream();
  expect(doorCall.now()).toMatchObject({ kind: "ring", isEnded: false });
  doorCall.answer();
  doorCall.answer();
  VLCPlayer.startRecording();
  media.fail("refused");
  expect(doorCall.now()).toMatchObject({ kind: "talk", microphoneError: "refused" });
  expect([media.open, media.listening]).toEqual([1, 1]);
  doorCall.hangUp();
  expect([doorCall.now(), media.open, media.listening]).toEqual([undefined, 0, 0]);
  expect(commands).toEqual(["accept", "callHangup", "closeActivity"]);
});

test("shows a requested video until it ends or a visitor rings", () => {
  VLCPlayer.responseResult("monitorAnswered", true);
  stream(true);
  expect(doorCall.now()).toMatchObject({ kind: "watch", isEnded: false });
  VLCPlayer.responseResult("monitorStopped", true);
  expect([doorCall.now()?.isEnded, media.open]).toEqual([true, 0]);
  doorCall.again();
  expect(commands).toEqual(["monitorAgain"]);
  stream();
  expect(doorCall.now()).toMatchObject({ kind: "ring" });
});

test("sends one unlock request, and reports the door as open only after the indoor station's reply", () => {
  vi.useFakeTimers();
  stream();
  // The visitor isn't visible yet.
  doorCall.unlock();
  expect(commands).toEqual([]);
  media.see();
  doorCall.unlock();
  doorCall.unlock();
  expect([commands, outcomes]).toEqual([["unlock"], []]);
  VLCPlayer.responseResult("unlock", true);
  doorCall.unlock();
  vi.advanceTimersByTime(10_000);
  VLCPlayer.responseResult("unlock", true);
  expect([commands, outcomes]).toEqual([
    ["unlock", "unlock"],
    [true, "unanswered"],
  ]);
  vi.useRealTimers();
});

test("the result of an unlock request is reported even after its call, and the next call can't send another one", () => {
  stream();
  media.see();
  doorCall.unlock();
  doorCall.hangUp();
  stream();
  media.see();
  doorCall.unlock();
  expect([commands.filter((command) => command === "unlock"), doorCall.now()?.isUnlocking]).toEqual([["unlock"], true]);
  VLCPlayer.responseResult("unlock", true);
  expect([outcomes, doorCall.now()?.isUnlocking]).toEqual([[true], false]);
});
