/** The pictures of scenes, by `imageId`. */
export const sceneIconArray: readonly string[] = Array.from(
  { length: 19 },
  (_, imageId) => `scene_icon_${String(imageId).padStart(2, "0")}.png`,
);

/** Where a chooser shows them: from the place to the `imageId`, and back. */
export const SceneIconSortNum: readonly number[] = [0, 1, 17, 11, 12, 16, 8, 7, 15, 3, 2, 14, 5, 6, 4, 9, 10, 18, 13];
export const SceneIconNum: readonly number[] = SceneIconSortNum.map((_, imageId) => SceneIconSortNum.indexOf(imageId));
export const SceneIconSort: readonly string[] = SceneIconSortNum.map((imageId) => sceneIconArray[imageId]!);

/** The picture of a scene; one without a number, or with an unknown one, gets the first. */
export const sceneIcon = (imageId: unknown): string => sceneIconArray[Number(imageId)] ?? sceneIconArray[0]!;
