import { memo } from "react";
import { actionLabel, type SceneListItem } from "../../automation/editorItem";
import { AppData } from "../../model/AppData";
import { appText } from "../../translation/appText";
import { Mark } from "../../widgets/controls/Mark";
import { Picture } from "../../widgets/controls/Picture";

/** What can be done to a device of a step. */
export interface DeviceHand {
  open(item: SceneListItem): void;
  drop(item: SceneListItem): void;
}

const roomOf = ({ roomId }: SceneListItem): string | undefined =>
  roomId == null ? appText("网关") : AppData.roomMap.get(String(roomId))?.roomName;

/** Of a long list only the changed row is painted. */
export const DeviceRow = memo(({ item, hand }: { item: SceneListItem; hand: DeviceHand }) => {
  const { name, icon = "", function: action } = item;
  return (
    <div className="row item">
      {action ? (
        <button
          type="button"
          className="drop hit"
          aria-label={`${appText("取消")} ${name}`}
          onClick={() => hand.drop(item)}
        >
          <Mark isSelected />
        </button>
      ) : (
        <Mark isSelected={false} />
      )}
      <Picture isGround name={icon} look="plain" size={35} />
      <button type="button" className="what" onClick={() => hand.open(item)}>
        <span className="one">{name}</span>
        <i className="one">{roomOf(item)}</i>
      </button>
      <span className="val one">{actionLabel(item)?.message}</span>
      <Picture name="common_click_right" className="go" />
    </div>
  );
});
