import { useState } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "../frames/SettingsPage";
import { PictureGrid, type PictureGridProps } from "./PictureGrid";

interface PictureGridPageProps extends Omit<PictureGridProps, "choose"> {
  title: string;
  navigator: Navigator;
  /** Called with the index of the selected picture after the user has confirmed it. */
  take(index: number): void;
}

/** A page to select a picture. `chosen` is the initial selection. */
export function PictureGridPage({ title, navigator, take, chosen: first, ...grid }: PictureGridPageProps) {
  const [chosen, choose] = useState(first);
  const confirm = () => {
    take(chosen);
    navigator.pop();
  };
  return (
    <SettingsPage title={title} navigator={navigator} act={confirm} word={appText("确定")}>
      <PictureGrid {...grid} chosen={chosen} choose={choose} />
    </SettingsPage>
  );
}
