/** Maximum number of buttons for devices on a seven-inch screen, by the number of buttons for scenes. */
const CAPACITY: [scenes: number, devices: number][] = [
  [0, 12],
  [6, 6],
  [12, 3],
  [18, 0],
];

const maxDevices = (scenes: number): number => CAPACITY.find(([most]) => scenes <= most)?.[1] ?? -1;

/** Returns whether another button for a scene, or for a device, fits on a seven-inch screen. */
export function terminalCapacity(scenes: number, devices: number): { scene: boolean; device: boolean } {
  const maxAfterAdding = maxDevices(scenes + 1);
  // If the new scene doesn't reduce the space for devices, their number doesn't matter.
  return {
    scene: maxAfterAdding >= 0 && (maxAfterAdding === maxDevices(scenes) || devices <= maxAfterAdding),
    device: devices < maxDevices(scenes),
  };
}
