import type { KeyIconChoice } from "../../automation/openKeyIcons";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { PictureGrid } from "../../widgets/lists/PictureGrid";

/** The grid of the pictures that a key or screen of a panel can have. */
export function ImageSelectPageFourInch({ navigator, ...choice }: PageProps & KeyIconChoice) {
  const { imageArray, imageText, selectedIndex, callBack } = choice;
  const choose = (place: number) => {
    callBack(place);
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("选择图标")} navigator={navigator}>
      <PictureGrid pictures={imageArray} titles={imageText} chosen={selectedIndex} choose={choose} form="tiled" />
    </SettingsPage>
  );
}
