import type { Navigator } from "#app/navigation/stack";

export interface RoomPictureChoice {
  /** The place of the picture that is chosen; -1 for the user's own. */
  imageId: number;
  /** Gets the place of the new one. */
  getImageId(place: number): void;
}

export const openRoomPictures = (navigator: Navigator, choice: RoomPictureChoice): void =>
  navigator.push({ name: "RoomSelectPicture", component: "RoomSelectPicture", params: choice });
