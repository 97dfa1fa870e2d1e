import type { SceneListItem } from "#app/automation/editorItem";
import type { Fields } from "#app/base/records";
import type { Category } from "#app/catalogue/triggers";
import { roomNameOf } from "#app/model/roomName";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { usePress } from "#app/widgets/hooks/usePress";

interface ConditionRowProps {
  category: Category;
  item: SceneListItem;
  change(condition: Fields): void;
  /** `undefined` if the condition can't be edited in a bottom sheet. */
  tap: (() => void) | undefined;
  longPress(): void;
}

/** A row with a device and its condition. */
export function ConditionRow({ category, item, change, tap, longPress }: ConditionRowProps) {
  const press = usePress(() => tap?.(), longPress);
  const { triggerShowSwitch, triggerArray = [], triggerObject } = item.deviceModel.attachInfo?.deviceLink ?? {};
  const label = triggerObject?.(item.function ?? {}, item, category);
  const text = label ? label.message : appText("未知");
  return (
    <div className="row item">
      <Picture name={item.icon ?? ""} look="plain" />
      <button type="button" className="what" {...press}>
        <span className="one">{item.name}</span>
        <i className="one">{roomNameOf(item)}</i>
      </button>
      {triggerShowSwitch && category !== "light" ? (
        <SegmentedControl
          texts={triggerArray.slice(0, 2).map(({ message }) => message)}
          selected={Number(label?.selectedIndex ?? 0)}
          choose={(index) => change(structuredClone(triggerArray[index]!))}
          label={item.name}
        />
      ) : (
        text && <span className="told one">{text}</span>
      )}
    </div>
  );
}
