import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface OneOfThem {
  isMultipleChoice?: false;
  /** None of them is marked where there is no such row. */
  selectedIndex: number | undefined;
  onClickCellFun(index: number): void;
}

interface SeveralOfThem {
  isMultipleChoice: true;
  selectNumberArray: readonly number[];
  /** Gets all that are marked now, the newest last. */
  onClickCellFun(marked: number[]): void;
}

type SceneActionCellProps = { sceneActionArray: readonly string[] } & (OneOfThem | SeveralOfThem);

/** Rows to choose one from, or several. */
export function SceneActionCell(props: SceneActionCellProps) {
  const marked = props.isMultipleChoice ? props.selectNumberArray : [props.selectedIndex];
  const choose = (index: number) => {
    if (!props.isMultipleChoice) return props.onClickCellFun(index);
    const others = props.selectNumberArray.filter((other) => other !== index);
    props.onClickCellFun(marked.includes(index) ? others : [...others, index]);
  };
  return props.sceneActionArray.map((text, index) => (
    <CommonCell_PTP
      key={index}
      title={text}
      cHeight={45}
      isSelected={marked.includes(index)}
      clickAction={() => choose(index)}
    />
  ));
}
