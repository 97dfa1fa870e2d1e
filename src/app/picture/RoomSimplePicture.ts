const numbered = (name: string): string[] =>
  Array.from({ length: 34 }, (_, index) => `house/${name}_${String(index).padStart(2, "0")}.png`);

/** Names of the room icons, by a room's `imageId`. */
export const RoomSimplePicture = numbered("room_icon");
/** Icons for the selected room, in the order of the icons above. */
export const RoomSimpleFocusPicture = numbered("room_icon_focus");

/** Order in which choosers show the icons: maps their index to the `imageId`. `RoomSimplePictureNum` is the inverse. */
export const RoomSimplePictureSortNum: readonly number[] = [
  1, 6, 7, 15, 0, 11, 2, 4, 3, 8, 13, 12, 5, 9, 18, 17, 10, 28, 20, 25, 19, 14, 16, 21, 22, 24, 26, 27, 23, 29, 30, 31,
  32, 33,
];
export const RoomSimplePictureNum = RoomSimplePictureSortNum.map((_, id) => RoomSimplePictureSortNum.indexOf(id));
export const RoomSimplePictureSort = RoomSimplePictureSortNum.map((id) => RoomSimplePicture[id]!);
export const RoomSimpleFocusPictureSort = RoomSimplePictureSortNum.map((id) => RoomSimpleFocusPicture[id]!);

/** Returns a room's icon by its `imageId`, `undefined` if the room has the user's own photo (-1). */
export function roomIcon(imageId: unknown, pictures = RoomSimplePicture): string | undefined {
  if (Number(imageId) === -1) return undefined;
  return pictures[Number(imageId)] ?? pictures[1];
}
