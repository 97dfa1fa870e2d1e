import type { Navigator } from "#app/navigation/stack";

export interface ScenePictureChoice {
  /** The place of the picture that is chosen. */
  imageId: number;
  /** Gets the place of the new one. */
  getImageId(place: number): void;
}

export const openScenePictures = (navigator: Navigator, choice: ScenePictureChoice): void =>
  navigator.push({ name: "SceneSelectPic", component: "SceneSelectPic", params: choice });
