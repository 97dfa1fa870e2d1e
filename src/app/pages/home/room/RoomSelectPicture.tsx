import type { PageProps } from "#app/navigation/screenRegistries";
import { RoomSimpleFocusPictureSort, RoomSimplePictureSort } from "#app/picture/RoomSimplePicture";
import { appText } from "#app/translation/appText";
import { sceneTextArrayRoom } from "#app/translation/SceneText";
import { PictureGridPage } from "#app/widgets/lists/PictureGridPage";
import type { RoomPictureChoiceInputs } from "./openRoomPictures";

/** Page to select a built-in room icon. */
export const RoomSelectPicture = ({ navigator, imageId, getImageId }: PageProps & RoomPictureChoiceInputs) => (
  <PictureGridPage
    title={appText("房间")}
    navigator={navigator}
    pictures={RoomSimplePictureSort}
    chosenPictures={RoomSimpleFocusPictureSort}
    titles={sceneTextArrayRoom}
    selected={imageId === -1 ? 1 : imageId}
    onSelect={getImageId}
  />
);
