/** How many keys for devices a seven-inch screen has room for, beside so many for scenes. */
const ROOM: [scenes: number, devices: number][] = [
  [0, 12],
  [6, 6],
  [12, 3],
  [18, 0],
];

const roomBeside = (scenes: number): number => ROOM.find(([most]) => scenes <= most)?.[1] ?? -1;

/** Whether one more key for a scene, or for a device, fits on a seven-inch screen. */
export function terminalCapacity(scenes: number, devices: number): { scene: boolean; device: boolean } {
  const next = roomBeside(scenes + 1);
  // Where it takes no room from the devices, their number doesn't matter.
  return { scene: next >= 0 && (next === roomBeside(scenes) || devices <= next), device: devices < roomBeside(scenes) };
}
