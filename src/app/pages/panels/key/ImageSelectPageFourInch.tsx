import type { KeyIconChoiceInputs } from "#app/automation/openKeyIcons";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { PictureGrid } from "#app/widgets/lists/PictureGrid";

/** Lets the user select the icon for a button or screen of a panel. */
export function ImageSelectPageFourInch({ navigator, ...choice }: PageProps & KeyIconChoiceInputs) {
  const { imageArray, imageText, selectedIndex, callBack } = choice;
  const choose = (index: number) => {
    callBack(index);
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("选择图标")} navigator={navigator}>
      <PictureGrid pictures={imageArray} titles={imageText} selected={selectedIndex} choose={choose} variant="tiled" />
    </SettingsPage>
  );
}
