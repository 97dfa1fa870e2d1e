import { CommonCell_PTP } from "../lists/CommonCell_PTP";
import { Overlay } from "./Overlay";
import "./ListPickerModal.css";

interface ListPickerModalProps {
  heading: string;
  titleArray: string[];
  /** Icons next to the titles. Only shown if there is one for each title. */
  imageArray?: string[];
  /** The current value, -1 if there is none. If omitted, a tap opens the next page. */
  selectedIndex?: number;
  show: boolean;
  /** Called on a tap next to the list and by the back key. */
  dismissModal(): void;
  onClick(entry: { index: number; title: string }): void;
}

/** A dialog in the center of the screen with a list to select from. Long lists scroll. */
export function ListPickerModal({
  heading,
  titleArray,
  imageArray = [],
  selectedIndex,
  show,
  dismissModal,
  onClick,
}: ListPickerModalProps) {
  if (!show) return null;
  return (
    <Overlay onGround={dismissModal} onBack={dismissModal}>
      <div className="box listpicker" role="dialog" aria-modal aria-label={heading}>
        <h2>{heading}</h2>
        <div>
          {titleArray.map((title, index) => (
            <CommonCell_PTP
              key={index}
              title={title}
              leftImage={imageArray.length === titleArray.length ? imageArray[index] : undefined}
              {...(selectedIndex === undefined
                ? { rightImage: "common_click_right" }
                : { isSelected: index === selectedIndex })}
              clickAction={() => onClick({ index, title })}
            />
          ))}
        </div>
      </div>
    </Overlay>
  );
}
