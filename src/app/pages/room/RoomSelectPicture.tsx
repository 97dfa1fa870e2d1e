import type { PageProps } from "../../navigation/registers";
import { RoomSimpleFocusPictureSort, RoomSimplePictureSort } from "../../picture/RoomSimplePicture";
import { appText } from "../../translation/appText";
import { sceneTextArrayRoom } from "../../translation/SceneText";
import { PictureGridPage } from "../../widgets/lists/PictureGridPage";
import type { RoomPictureChoice } from "./openRoomPictures";

/** The grid of the built-in room pictures. */
export const RoomSelectPicture = ({ navigator, imageId, getImageId }: PageProps & RoomPictureChoice) => (
  <PictureGridPage
    title={appText("房间")}
    navigator={navigator}
    pictures={RoomSimplePictureSort}
    chosenPictures={RoomSimpleFocusPictureSort}
    titles={sceneTextArrayRoom}
    chosen={imageId === -1 ? 1 : imageId}
    take={getImageId}
  />
);
