import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface OneOfThem {
  isMultipleChoice?: false;
  /** No row is selected if there is none with this index. */
  selectedIndex: number | undefined;
  onClickCellFun(index: number): void;
}

interface SeveralOfThem {
  isMultipleChoice: true;
  selectNumberArray: readonly number[];
  /** Called with the indexes of all selected rows, the latest selection last. */
  onClickCellFun(marked: number[]): void;
}

type SceneActionCellProps = { sceneActionArray: readonly string[] } & (OneOfThem | SeveralOfThem);

/** Rows from which the user selects one, or several. */
export function SceneActionCell(props: SceneActionCellProps) {
  const marked = props.isMultipleChoice ? props.selectNumberArray : [props.selectedIndex];
  const choose = (index: number) => {
    if (!props.isMultipleChoice) return props.onClickCellFun(index);
    const rest = props.selectNumberArray.filter((other) => other !== index);
    props.onClickCellFun(marked.includes(index) ? rest : [...rest, index]);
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
