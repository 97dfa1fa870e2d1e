import type { VdeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Opens the page of a room with background music, which is a virtual device. */
export const openMusicRoom = (navigator: Navigator, data: VdeviceRecord): void =>
  navigator.push({ name: "BackgroundMusic", component: "BackgroundMusic", params: { data } });
