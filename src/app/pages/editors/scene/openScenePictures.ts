import { opener } from "#app/navigation/opener";

export interface ScenePictureChoiceInputs {
  /** Position of the selected icon. */
  imageId: number;
  /** Called with the position of the new icon. */
  getImageId(index: number): void;
}

export const openScenePictures = opener("SceneSelectPic");
