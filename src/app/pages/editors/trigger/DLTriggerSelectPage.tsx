import { Fragment, useState } from "react";
import { getTriggerListV2 } from "#app/automation/conditions";
import { type SceneListItem, withSelection } from "#app/automation/editorItem";
import { TriggerSheet } from "#app/automation/TriggerSheet";
import type { DeviceRecord, Fields } from "#app/base/records";
import { CATEGORIES, type Category } from "#app/catalogue/triggers";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openTimingList } from "#app/pages/editors/timing/openTimingList";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useCollapsibleSections } from "#app/widgets/hooks/useCollapsibleSections";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { EmptyRow } from "#app/widgets/lists/EmptyRow";
import { roomKey } from "#app/widgets/lists/meetFilterConditions";
import { RoomFilterBar } from "#app/widgets/lists/RoomFilterBar";
import { SectionHead } from "#app/widgets/lists/SectionHead";
import type { TriggerChoiceInputs } from "./openTriggerChoice";
import { TriggerRow } from "./TriggerRow";
import { chosenConditions, supportsTriggerCategory, triggerCandidates } from "./triggerCandidates";
import "./trigger.css";

const TITLES: Record<Category, string> = {
  people: "  检测到有人时",
  light: "  光照变化时",
  temperature: "  温度变化时",
  humidness: "  湿度变化时",
  touch: "  触摸按键时",
  unknow: "  其它场景",
};

/** The page on which the user selects the conditions of a linkage, by category. */
export function DLTriggerSelectPage({
  navigator,
  relationship,
  showTriggerCategoryMap: before,
  saveAction,
}: PageProps & TriggerChoiceInputs) {
  const [candidates, setCandidates] = useState(() => triggerCandidates(before));
  const [time, setTime] = useState(() => before.get("time"));
  const [room, setRoom] = useState<string>();
  const [pickerTarget, setPickerTarget] = useState<{ category: Category; item: SceneListItem }>();
  const { foldOf } = useCollapsibleSections(CATEGORIES);

  const put = (category: Category, item: SceneListItem, condition?: Fields) => {
    const next = condition ? { ...item, function: { [category]: condition } } : withSelection(item, false);
    const items = candidates.get(category)!.map((other) => (other === item ? next : other));
    setCandidates(new Map(candidates).set(category, items));
  };
  const openTimes = () =>
    openTimingList(navigator, {
      timingArray: time?.times ?? [],
      getTriggerArray: (times) => setTime({ relationship: "or", items: [], times }),
    });
  const conditions = chosenConditions(candidates, before, time);
  const stored = JSON.stringify(getTriggerListV2(conditions, relationship));
  const [opened] = useState(stored);
  const save = () => {
    saveAction(conditions);
    navigator.pop();
  };
  const { page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(添加条件)页面，是否保存对此页面的修改？"),
    isChanged: stored !== opened,
    save,
  });
  const rowsOf = (category: Category) => {
    const shown = candidates
      .get(category)!
      .filter(
        (item) =>
          (item.function || supportsTriggerCategory(item, category)) &&
          (room === undefined || roomKey(item.roomId) === room),
      );
    if (shown.length === 0) return <EmptyRow text={appText("没有可支持设备")} />;
    return shown.map((item, index) => (
      <TriggerRow
        key={index}
        item={item}
        category={category}
        tap={() => (item.function ? put(category, item) : setPickerTarget({ category, item }))}
        remove={() => put(category, item)}
      />
    ));
  };

  return (
    <SettingsPage
      title={appText(relationship === "or" ? "满足任意条件" : "满足所有条件")}
      className="triggers"
      {...page}
    >
      <div className="rows">
        <CommonCell_PTP
          title={appText("定时")}
          rightButton={time?.times.length ? <Picture name="common_date" className="dated" /> : undefined}
          rightImage="common_click_right"
          clickAction={openTimes}
        />
      </div>
      <RoomFilterBar room={room} changeShowDevice={setRoom} />
      <div className="rows">
        {CATEGORIES.map((category) => (
          <Fragment key={category}>
            <SectionHead name={appText(TITLES[category])} {...foldOf(category)} />
            {foldOf(category).isOpen && rowsOf(category)}
          </Fragment>
        ))}
      </div>
      {pickerTarget && (
        <TriggerSheet
          device={pickerTarget.item.deviceModel as DeviceRecord}
          category={pickerTarget.category}
          condition={undefined}
          okButton={(condition) => {
            if (condition) put(pickerTarget.category, pickerTarget.item, condition);
            setPickerTarget(undefined);
          }}
          cancelButton={() => setPickerTarget(undefined)}
        />
      )}
    </SettingsPage>
  );
}
