import type { Id } from "#app/base/records";
import { channelSetup } from "#app/catalogue/channelSetup";
import type { VirtualConfigRow } from "./VirtualConfigRow";

/** Returns the channels of a master that have no row yet, with the defaults for new ones. */
export function candidatesOf(
  deviceType: string | undefined,
  maxNumber: number,
  roomId: Id | undefined,
  rows: VirtualConfigRow[],
): VirtualConfigRow[] {
  const { make, count = maxNumber } = channelSetup(deviceType);
  const taken = new Set(rows.map(({ channel }) => Number(channel)));
  return Array.from({ length: count }, (_, index) => index + 1)
    .filter((channel) => !taken.has(channel))
    .map((channel) => {
      const { alias, type } = make(channel);
      return { channel, alias, type, roomId: roomId ? Number(roomId) : undefined, commonFlag: 1 };
    });
}
