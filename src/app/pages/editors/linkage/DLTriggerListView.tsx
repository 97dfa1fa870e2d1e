import { useState } from "react";
import type { ConditionGroup, Conditions } from "#app/automation/conditions";
import type { SceneListItem } from "#app/automation/editorItem";
import { TriggerSheet } from "#app/automation/TriggerSheet";
import { useDeleteConfirmation } from "#app/automation/useDeleteConfirmation";
import type { DeviceRecord, Fields } from "#app/base/records";
import type { Category } from "#app/catalogue/triggers";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { ConditionRow } from "./ConditionRow";
import { withTimes } from "./linkageDraft";

/** Titles of the conditions' groups, in display order. */
const TITLES: Record<Category, string> = {
  people: "人体监测",
  temperature: "温度监测",
  humidness: "湿度监测",
  light: "光照监测",
  touch: "触摸按键时",
  unknow: "其它场景",
};
const BANDS = Object.entries(TITLES) as [Category, string][];

interface ConditionTarget {
  category: Category;
  item: SceneListItem;
}

/** Returns whether a tap opens a bottom sheet. Only buttons and the users of locks are selected there. */
const hasPicker = ({ category, item }: ConditionTarget): boolean =>
  category === "touch" ||
  (category === "unknow" && item.deviceModel.attachInfo?.deviceLink.keyword?.[category] !== undefined);

const withCondition = ({ category, item }: ConditionTarget, condition: Fields): SceneListItem => ({
  ...item,
  function: { ...item.function, [category]: condition },
});

function TimeRow({ open, remove }: { open(): void; remove(): void }) {
  const press = usePress(open, remove);
  return (
    <div className="row item">
      <Picture name="timer" />
      <button type="button" className="what one" {...press}>
        {appText("定时")}
      </button>
      <Picture name="common_click_right" className="go" />
    </div>
  );
}

interface DLTriggerListViewProps {
  showTriggerCategoryMap: Conditions;
  /** Called after each change, with all conditions. */
  renderTriggerMapAction(conditions: Conditions): void;
  goToTimeSetting(): void;
}

/**
 * The conditions of a linkage, by category. The user edits them in the row or in a bottom sheet, and deletes them by a
 * long press.
 */
export function DLTriggerListView({
  showTriggerCategoryMap: conditions,
  renderTriggerMapAction,
  goToTimeSetting,
}: DLTriggerListViewProps) {
  const [opened, setOpened] = useState<ConditionTarget>();
  const put = (category: Category, values: Partial<ConditionGroup>) =>
    renderTriggerMapAction(new Map(conditions).set(category, { ...conditions.get(category)!, ...values }));
  const otherItems = ({ category, item }: ConditionTarget) =>
    conditions.get(category)!.items.filter((other) => other !== item);
  const [askDeletion, question] = useDeleteConfirmation<ConditionTarget>((target) =>
    put(target.category, { items: otherItems(target) }),
  );

  const change = (target: ConditionTarget, condition: Fields) =>
    put(target.category, {
      items: conditions
        .get(target.category)!
        .items.map((item) => (item === target.item ? withCondition(target, condition) : item)),
    });
  const removeTimes = () => renderTriggerMapAction(withTimes(conditions, []));
  const band = ([category, title]: (typeof BANDS)[number]) => {
    const { items = [], relationship } = conditions.get(category) ?? {};
    if (items.length === 0) return null;
    const isAll = relationship === "and";
    return (
      <section key={category}>
        <h3 className="band">
          <span>{appText(title)}</span>
          {items.length > 1 && (
            <button
              type="button"
              className="pill hit"
              onClick={() => put(category, { relationship: isAll ? "or" : "and" })}
            >
              {appText(isAll ? "同时满足" : "任意满足")}
            </button>
          )}
        </h3>
        {items.map((item, index) => {
          const target = { category, item };
          return (
            <ConditionRow
              key={index}
              {...target}
              change={(condition) => change(target, condition)}
              tap={hasPicker(target) ? () => setOpened(target) : undefined}
              longPress={() => askDeletion(target)}
            />
          );
        })}
      </section>
    );
  };
  return (
    <>
      {conditions.has("time") && <TimeRow open={goToTimeSetting} remove={removeTimes} />}
      {BANDS.map(band)}
      {opened && (
        <TriggerSheet
          device={opened.item.deviceModel as DeviceRecord}
          category={opened.category}
          condition={opened.item.function?.[opened.category]}
          okButton={(condition) => {
            setOpened(undefined);
            const item = condition ? withCondition(opened, condition) : opened.item;
            put(opened.category, { items: [...otherItems(opened), item] });
          }}
          cancelButton={() => setOpened(undefined)}
        />
      )}
      {question}
    </>
  );
}
