/** The icons of scenes, by `imageId`. */
export const sceneIconArray: readonly string[] = Array.from(
  { length: 19 },
  (_, imageId) => `scene_icon_${String(imageId).padStart(2, "0")}.png`,
);

/**
 * The icon selection has another order: `SceneIconSortNum` maps a position to its `imageId`, `SceneIconNum` an
 * `imageId` to its position.
 */
export const SceneIconSortNum: readonly number[] = [0, 1, 17, 11, 12, 16, 8, 7, 15, 3, 2, 14, 5, 6, 4, 9, 10, 18, 13];
export const SceneIconNum: readonly number[] = SceneIconSortNum.map((_, imageId) => SceneIconSortNum.indexOf(imageId));
export const SceneIconSort: readonly string[] = SceneIconSortNum.map((imageId) => sceneIconArray[imageId]!);

/** Returns the icon of a scene: the first one if the `imageId` is missing or unknown. */
export const sceneIcon = (imageId: unknown): string => sceneIconArray[Number(imageId)] ?? sceneIconArray[0]!;
