import type { Id } from "#app/base/records";
import { AppData } from "./AppData";

/** Returns the name of a record's room, `undefined` if it has no room or the room was deleted. */
export const roomNameOf = ({ roomId }: { roomId?: Id | null }): string | undefined =>
  AppData.roomMap.get(String(roomId))?.roomName;
