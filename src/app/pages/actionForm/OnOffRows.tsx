import { SceneActionCell } from "../../automation/SceneActionCell";

interface OnOffRowsProps {
  /** Nothing where neither is chosen yet. */
  isOn: boolean | undefined;
  choose(isOn: boolean): void;
}

export const OnOffRows = ({ isOn, choose }: OnOffRowsProps) => (
  <SceneActionCell
    sceneActionArray={["开", "关"]}
    selectedIndex={[true, false].indexOf(isOn!)}
    onClickCellFun={(row) => choose(row === 0)}
  />
);
