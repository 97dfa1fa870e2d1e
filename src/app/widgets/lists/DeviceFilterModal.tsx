import { SelectionMark } from "../controls/SelectionMark";
import { Overlay } from "../dialogs/Overlay";

interface DeviceFilterModalProps {
  dataList: readonly string[];
  /** Distance of the list from the top of the screen (px). */
  top: number;
  /** Left padding of the texts (px). */
  leftPadding: number;
  /** "row": a grid of two columns. */
  direction?: "column" | "row";
  selectedIndex?: number;
  onItemClick(index: number): void;
  close(): void;
}

/** The dropdown list of a button in the filter bar. */
export function DeviceFilterModal({
  dataList,
  top,
  leftPadding,
  direction = "column",
  selectedIndex = 0,
  onItemClick,
  close,
}: DeviceFilterModalProps) {
  const choose = (index: number) => {
    close();
    onItemClick(index);
  };
  return (
    <Overlay dim="none" onGround={close} onBack={close}>
      <div className="filterdrop" style={{ top }}>
        <div className={direction === "row" ? "twofold" : ""} role="listbox" aria-label={dataList[0]}>
          {dataList.map((text, index) => (
            <button
              type="button"
              role="option"
              aria-selected={index === selectedIndex}
              style={{ paddingLeft: leftPadding }}
              key={index}
              onClick={() => choose(index)}
            >
              <span className="one">{text}</span>
              {direction === "column" && <SelectionMark isSelected={index === selectedIndex} />}
            </button>
          ))}
        </div>
      </div>
    </Overlay>
  );
}
