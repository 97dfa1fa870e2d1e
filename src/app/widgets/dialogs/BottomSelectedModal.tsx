import { appText } from "../../translation/appText";
import { Overlay } from "./Overlay";

interface BottomSelectedModalProps<T extends { title: string }> {
  isShow: boolean;
  title: string;
  dataList: T[];
  clickAction(item: T): void;
  cancelAction(): void;
}

/** A floating sheet of choices at the bottom of the screen. */
export function BottomSelectedModal<T extends { title: string }>({
  isShow,
  title,
  dataList,
  clickAction,
  cancelAction,
}: BottomSelectedModalProps<T>) {
  if (!isShow) return null;
  return (
    <Overlay dim="light" onGround={cancelAction} leave={cancelAction}>
      <div className="choices" role="dialog" aria-label={title}>
        <h3 onClick={cancelAction}>{title}</h3>
        <div>
          {dataList.map((item, place) => (
            <button type="button" key={place} onClick={() => clickAction(item)}>
              {appText(item.title)}
            </button>
          ))}
        </div>
      </div>
    </Overlay>
  );
}
