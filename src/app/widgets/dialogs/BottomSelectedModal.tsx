import { appText } from "#app/translation/appText";
import { usePress } from "../hooks/usePress";
import { usePullToClose } from "../hooks/usePullToClose";
import { CommonCell_PTP } from "../lists/CommonCell_PTP";
import { Overlay } from "./Overlay";
import "./BottomSelectedModal.css";

export interface Choice {
  title: string;
  picture?: string;
  /** Whether this value is the selected one. Omitted for actions. */
  isSelected?: boolean;
  /** Currently blocked, for this reason ("" for none). A tap still calls `clickAction`, which must handle it. */
  blocked?: string;
}

interface BottomSelectedModalProps<T extends Choice> {
  isShow: boolean;
  title: string;
  dataList: readonly T[];
  clickAction(item: T): void;
  /** Called on a long press on a choice, if that does more than a tap. */
  holdAction?(item: T): void;
  /** Called on a tap next to the choices and by the back key. */
  cancelAction(): void;
  /** For selecting several values, which must be confirmed: adds the buttons 取消 and 确定. */
  okAction?(): void;
  /** Translates the titles. Defaults to `appText`; pass `String` for names that users gave. */
  translate?(title: string): string;
  /** Always takes 40 % of the screen height, whatever the number of choices. */
  isLow?: boolean;
}

type ChoiceProps = Choice & { tap(): void; hold?(): void };

const ActionButton = ({ title, tap, hold }: ChoiceProps) => (
  <button type="button" {...usePress(tap, hold)}>
    {title}
  </button>
);

/** A value, or an action with an icon. */
const ChoiceRow = ({ title, picture, isSelected, blocked, tap, hold }: ChoiceProps) => (
  <CommonCell_PTP
    title={
      <>
        {title}
        {blocked && <small className="twolines">{blocked}</small>}
      </>
    }
    cHeight={blocked ? 80 : 50}
    isOffLine={blocked !== undefined}
    leftImage={picture}
    isSelected={isSelected}
    clickAction={tap}
    longPressAction={hold}
  />
);

/** A bottom sheet with choices. The caller hides it. */
export function BottomSelectedModal<T extends Choice>({
  isShow,
  title,
  dataList,
  clickAction,
  holdAction,
  cancelAction,
  okAction,
  translate = appText,
  isLow = false,
}: BottomSelectedModalProps<T>) {
  const pull = usePullToClose(cancelAction);
  if (!isShow) return null;
  return (
    <Overlay dim="light" onGround={cancelAction} onBack={cancelAction}>
      <div className={isLow ? "choices rises low" : "choices rises"} role="dialog" aria-label={title}>
        <h3 onClick={cancelAction} {...pull}>
          {title}
        </h3>
        <div>
          {dataList.map((item, index) => {
            const Entry = item.isSelected === undefined && !item.picture ? ActionButton : ChoiceRow;
            return (
              <Entry
                key={index}
                {...item}
                title={translate(item.title)}
                tap={() => clickAction(item)}
                hold={holdAction && (() => holdAction(item))}
              />
            );
          })}
        </div>
        {okAction && (
          <footer>
            <button type="button" onClick={cancelAction}>
              {appText("取消")}
            </button>
            <button type="button" onClick={okAction}>
              {appText("确定")}
            </button>
          </footer>
        )}
      </div>
    </Overlay>
  );
}
