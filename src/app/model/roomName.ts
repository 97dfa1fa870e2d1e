import type { Id } from "#app/base/records";
import { AppData } from "./AppData";

/** The name of the room that something stands in; nothing when it is in none, or in one that is gone. */
export const roomNameOf = ({ roomId }: { roomId?: Id | null }): string | undefined =>
  AppData.roomMap.get(String(roomId))?.roomName;
