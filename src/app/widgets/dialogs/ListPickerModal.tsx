import { Picture } from "../controls/Picture";
import { Overlay } from "./Overlay";
import "./ListPickerModal.css";

interface ListPickerModalProps {
  heading: string;
  titleArray: string[];
  /** Pictures beside the titles, when there is one for each. */
  imageArray?: string[];
  show: boolean;
  /** A tap beside the list, or the back key. */
  dismissModal(): void;
  onClick(entry: { index: number; title: string }): void;
}

/** A list to choose from, in the middle of the screen; a long one scrolls. */
export function ListPickerModal({
  heading,
  titleArray,
  imageArray = [],
  show,
  dismissModal,
  onClick,
}: ListPickerModalProps) {
  if (!show) return null;
  return (
    <Overlay onGround={dismissModal} leave={dismissModal}>
      <div className="box listpicker" role="dialog" aria-modal aria-label={heading}>
        <h2>{heading}</h2>
        <div>
          {titleArray.map((title, index) => (
            <button type="button" className="row" key={index} onClick={() => onClick({ index, title })}>
              {imageArray.length === titleArray.length && <Picture name={imageArray[index]!} size={34} />}
              <span className="one">{title}</span>
            </button>
          ))}
        </div>
      </div>
    </Overlay>
  );
}
