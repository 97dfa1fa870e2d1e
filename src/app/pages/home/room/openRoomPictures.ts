import { opener } from "#app/navigation/opener";

export interface RoomPictureChoice {
  /** The place of the picture that is chosen; -1 for the user's own. */
  imageId: number;
  /** Gets the place of the new one. */
  getImageId(place: number): void;
}

export const openRoomPictures = opener("RoomSelectPicture");
