const numbered = (name: string): string[] =>
  Array.from({ length: 34 }, (_, place) => `house/${name}_${String(place).padStart(2, "0")}.png`);

/** The room pictures by a room's `imageId`. */
export const RoomSimplePicture = numbered("room_icon");
/** The same, for the chosen room. */
export const RoomSimpleFocusPicture = numbered("room_icon_focus");

/** The picture of a room by its `imageId`; a room with the user's own photo has none. */
export function roomIcon(imageId: unknown, pictures = RoomSimplePicture): string | undefined {
  if (Number(imageId) === -1) return undefined;
  return pictures[Number(imageId)] ?? pictures[1];
}
