import type { Fields } from "#app/base/records";
import type { Device } from "./Device";

const REVERSE = "_reverse";

/** Returns the written values. A key that ends in "_reverse" toggles its state. Only the sender needs `ch`. */
export function writtenValues(device: Device, given: Fields): Fields {
  const changes = Object.entries(given).flatMap(([key, value]): [string, unknown][] => {
    if (key === "ch") return [];
    if (!key.endsWith(REVERSE)) return [[key, value]];
    const reversed = key.slice(0, -REVERSE.length);
    return [[reversed, !device.state.function[reversed]]];
  });
  return Object.fromEntries(changes);
}
