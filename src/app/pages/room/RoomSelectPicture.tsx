import { useState } from "react";
import type { PageProps } from "../../navigation/registers";
import { RoomSimpleFocusPictureSort, RoomSimplePictureSort } from "../../picture/RoomSimplePicture";
import { appText } from "../../translation/appText";
import { sceneTextArrayRoom } from "../../translation/SceneText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { PictureGrid } from "../../widgets/lists/PictureGrid";
import type { RoomPictureChoice } from "./openRoomPictures";

/** The grid of the built-in room pictures. */
export function RoomSelectPicture({ navigator, imageId, getImageId }: PageProps & RoomPictureChoice) {
  const [chosen, choose] = useState(imageId === -1 ? 1 : imageId);
  const confirm = () => {
    getImageId(chosen);
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("房间")} navigator={navigator} act={confirm} word={appText("确定")}>
      <PictureGrid
        pictures={RoomSimplePictureSort}
        chosenPictures={RoomSimpleFocusPictureSort}
        titles={sceneTextArrayRoom}
        chosen={chosen}
        choose={choose}
      />
    </SettingsPage>
  );
}
