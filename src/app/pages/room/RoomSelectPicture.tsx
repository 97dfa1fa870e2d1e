import { useState } from "react";
import type { PageProps } from "../../navigation/registers";
import type { Navigator } from "../../navigation/stack";
import { RoomSimpleFocusPictureSort, RoomSimplePictureSort } from "../../picture/RoomSimplePicture";
import { appText } from "../../translation/appText";
import { sceneTextArrayRoom } from "../../translation/SceneText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { PictureGrid } from "../../widgets/lists/PictureGrid";

interface PictureChoice {
  /** The place of the picture that is chosen; -1 for the user's own. */
  imageId: number;
  /** Gets the place of the new one. */
  getImageId(place: number): void;
}

export const chooseRoomPicture = (navigator: Navigator, choice: PictureChoice): void =>
  navigator.push({ name: "RoomSelectPicture", component: "RoomSelectPicture", ...choice });

/** The grid of the built-in room pictures. */
export function RoomSelectPicture({ navigator, route }: PageProps) {
  const { imageId, getImageId } = route as unknown as PictureChoice;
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
