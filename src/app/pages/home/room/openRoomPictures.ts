import { opener } from "#app/navigation/opener";

export interface RoomPictureChoiceInputs {
  /** Index of the selected icon, -1 for the user's own photo. */
  imageId: number;
  /** Called with the index of the new icon. */
  getImageId(index: number): void;
}

export const openRoomPictures = opener("RoomSelectPicture");
