import { useState } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "../frames/SettingsPage";
import { PictureGrid, type PictureGridProps } from "./PictureGrid";

interface PictureGridPageProps extends Omit<PictureGridProps, "choose"> {
  title: string;
  navigator: Navigator;
  /** Called with the index of the selected picture after the user has confirmed it. */
  onSelect(index: number): void;
}

/** A page to select a picture. `selected` is the initial selection. */
export function PictureGridPage({ title, navigator, onSelect, selected: first, ...grid }: PictureGridPageProps) {
  const [chosen, choose] = useState(first);
  const confirm = () => {
    onSelect(chosen);
    navigator.pop();
  };
  return (
    <SettingsPage title={title} navigator={navigator} onAction={confirm} actionText={appText("确定")}>
      <PictureGrid {...grid} selected={chosen} choose={choose} />
    </SettingsPage>
  );
}
