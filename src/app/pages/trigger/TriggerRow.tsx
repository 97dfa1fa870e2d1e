import type { Category } from "../../automation/conditions";
import type { SceneListItem } from "../../automation/editorItem";
import { AppData } from "../../model/AppData";
import { stateOf } from "../../model/stateInfo";
import { appText } from "../../translation/appText";
import { Mark } from "../../widgets/controls/Mark";
import { Picture } from "../../widgets/controls/Picture";
import { UNITS } from "./measured";

/** What a sensor measures now; nothing where it tells nothing, or zero. */
function reading({ deviceModel }: SceneListItem, category: Category): string {
  const field = deviceModel.attachInfo?.deviceLink.keyword?.[category]?.[0];
  const value = UNITS[category] && field && stateOf(deviceModel).function[field];
  return Number(value) ? `${value}${UNITS[category]}` : "";
}

interface TriggerRowProps {
  item: SceneListItem;
  category: Category;
  tap(): void;
  remove(): void;
}

/** A device that can start a linkage. Its mark only takes it out again. */
export function TriggerRow({ item, category, tap, remove }: TriggerRowProps) {
  const isChosen = item.function !== undefined;
  return (
    <div className="row item">
      <button type="button" disabled={!isChosen} aria-label={`${appText("删除")} ${item.name}`} onClick={remove}>
        <Mark isSelected={isChosen} />
      </button>
      <Picture isGround name={item.icon ?? ""} look="plain" />
      <button type="button" className="what" aria-pressed={isChosen} onClick={tap}>
        <span className="one">{item.name}</span>
        <i className="one">{AppData.roomMap.get(String(item.roomId))?.roomName}</i>
      </button>
      <span className="val">{reading(item, category)}</span>
      <Picture name="common_click_right" className="go" />
    </div>
  );
}
