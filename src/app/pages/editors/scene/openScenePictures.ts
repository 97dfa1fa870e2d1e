import { opener } from "#app/navigation/opener";

export interface ScenePictureChoice {
  /** The place of the picture that is chosen. */
  imageId: number;
  /** Gets the place of the new one. */
  getImageId(place: number): void;
}

export const openScenePictures = opener("SceneSelectPic");
