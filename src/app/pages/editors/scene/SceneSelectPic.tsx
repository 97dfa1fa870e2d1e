import type { PageProps } from "#app/navigation/screenRegistries";
import { textInContext } from "#app/translation/appText";
import { sceneTextArray } from "#app/translation/SceneText";
import { PictureGridPage } from "#app/widgets/lists/PictureGridPage";
import type { ScenePictureChoiceInputs } from "./openScenePictures";
import { SceneIconSort } from "./SceneIcon";

/** The page on which the user selects the icon of a scene. */
export const SceneSelectPic = ({ navigator, imageId, getImageId }: PageProps & ScenePictureChoiceInputs) => (
  <PictureGridPage
    title={textInContext("editor", "情景模式")}
    navigator={navigator}
    pictures={SceneIconSort}
    titles={sceneTextArray}
    variant="marked"
    selected={imageId in SceneIconSort ? imageId : 0}
    onSelect={getImageId}
  />
);
