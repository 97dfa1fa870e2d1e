import { SceneActionCell } from "#app/automation/SceneActionCell";
import { appText } from "#app/translation/appText";

interface OnOffRowsProps {
  /** `undefined` if none is selected yet. */
  isOn: boolean | undefined;
  choose(isOn: boolean): void;
}

export const OnOffRows = ({ isOn, choose }: OnOffRowsProps) => (
  <SceneActionCell
    sceneActionArray={["开", "关"].map(appText)}
    selectedIndex={[true, false].indexOf(isOn!)}
    onClickCellFun={(row) => choose(row === 0)}
  />
);
