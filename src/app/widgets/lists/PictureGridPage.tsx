import { useState } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "../frames/SettingsPage";
import { PictureGrid, type PictureGridProps } from "./PictureGrid";

interface PictureGridPageProps extends Omit<PictureGridProps, "choose"> {
  title: string;
  navigator: Navigator;
  /** Gets the place of the chosen picture once it is confirmed. */
  take(place: number): void;
}

/** A page on which one picture is chosen; `chosen` is the first choice. */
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
