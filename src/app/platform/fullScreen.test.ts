import { expect, test, vi } from "vitest";
import { fullScreen } from "./fullScreen";

test("leaves full screen even if the browser grants it later", async () => {
  const page = { fullscreenElement: undefined as unknown, exitFullscreen: vi.fn(async () => {}) };
  vi.stubGlobal("document", page);
  const video = {
    async requestFullscreen() {
      await new Promise((done) => setTimeout(done, 10));
      page.fullscreenElement = video;
    },
  };
  fullScreen.enter(video as Element);
  fullScreen.leave();
  await vi.waitFor(() => expect(page.exitFullscreen).toHaveBeenCalledOnce());
});
