import type { Conditions, Relationship } from "#app/automation/conditions";
import { withoutEmptyLimits } from "#app/automation/dateCondition";
import { NameRow } from "#app/automation/NameRow";
import { openDateCondition } from "#app/automation/openDateCondition";
import { RecordEditor, type UpdateDraft } from "#app/automation/RecordEditor";
import { SentenceHeading } from "#app/automation/SentenceHeading";
import { type SceneEditorProps, sceneStore } from "#app/automation/sceneStore";
import { toastShow } from "#app/base/toast";
import { AddDeviceLink, UpdateDeviceLink } from "#app/communication/requests/SceneRequests";
import type { Navigator } from "#app/navigation/stack";
import { openTimingList } from "#app/pages/editors/timing/openTimingList";
import { openTriggerChoice } from "#app/pages/editors/trigger/openTriggerChoice";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { judgeTextInputLength } from "#app/widgets/inputs/judgeTextInputLength";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { EmptyRow } from "#app/widgets/lists/EmptyRow";
import { SettingRow } from "#app/widgets/lists/SettingRow";
import { DLActionListView } from "./DLActionListView";
import { DLRelationshipView } from "./DLRelationshipView";
import { DLTriggerListView } from "./DLTriggerListView";
import { type LinkageDraft, linkageBody, toLinkageDraft, withoutDeletedConditions, withTimes } from "./linkageDraft";
import "./linkage.css";

/** Returns whether the linkage can't be saved, and shows the reason. */
function rejectsDraft({ alias, conditions, steps }: LinkageDraft): boolean {
  const reportMissing = (text: string) => {
    toastShow(appText(text));
    return true;
  };
  if (alias === "") return reportMissing("请输入设备联动名称");
  if (judgeTextInputLength(appText("联动名称"), alias, nameLimits.linkage)) return true;
  if ([...conditions.values()].every(({ items, times }) => items.length + times.length === 0)) {
    return reportMissing("请添加执行条件");
  }
  return steps.length === 0 && reportMissing("请添加执行设备");
}

interface PartProps {
  draft: LinkageDraft;
  edit: UpdateDraft<LinkageDraft>;
  navigator: Navigator;
}

/** The settings of a linkage: name, whether it can also be run manually, and its time limits. */
function Head({ draft, edit, navigator }: PartProps) {
  const { alias, dateCondition } = draft;
  const openDates = () =>
    openDateCondition(navigator, { dateCondition, saveTimeAction: (condition) => edit({ dateCondition: condition }) });
  return (
    <section className="rows">
      <NameRow hint={appText("名称")} name={alias} change={(typed) => edit({ alias: typed })} />
      <SettingRow
        setting={{ label: appText("是否可手动执行"), key: "mode", toggleValues: [0, 1] }}
        isSub={false}
        values={{ ...draft }}
        change={edit}
      />
      <button type="button" className="row" onClick={openDates}>
        <span className="one">{appText("有效时间")}</span>
        {Object.keys(withoutEmptyLimits(dateCondition)).length > 0 && (
          <Picture name="common_date" className="limited" />
        )}
        <Picture name="common_click_right" className="go" />
      </button>
    </section>
  );
}

const RELATIONSHIPS: [relationship: Relationship, title: string, picture: string][] = [
  ["or", "任意条件", "join_any"],
  ["and", "所有条件", "join_all"],
];

/** The conditions of a linkage. Both relationships ("any" and "all") are offered until the user selects one. */
function ConditionsSection({ draft: { relationship, conditions }, edit, navigator }: PartProps) {
  const setConditions = (next: Conditions) => edit({ conditions: next });
  const choose = (option: Relationship) => {
    if (relationship === "null") edit({ relationship: option }, "minor");
    openTriggerChoice(navigator, {
      relationship: option,
      showTriggerCategoryMap: conditions,
      saveAction: setConditions,
    });
  };
  const openTimers = () =>
    openTimingList(navigator, {
      timingArray: conditions.get("time")?.times ?? [],
      getTriggerArray: (times) => setConditions(withTimes(conditions, times)),
    });
  return (
    <section className="rows">
      {RELATIONSHIPS.filter(([option]) => relationship === "null" || relationship === option).map(
        ([option, title, picture]) => (
          <DLRelationshipView
            key={option}
            title={appText(title)}
            picture={picture}
            isShowChange={relationship === option}
            onChangePress={() => edit({ relationship: option === "or" ? "and" : "or" })}
            onPress={() => choose(option)}
          />
        ),
      )}
      {conditions.size === 0 && <EmptyRow text={appText("未添加条件")} />}
      <DLTriggerListView
        showTriggerCategoryMap={conditions}
        renderTriggerMapAction={setConditions}
        goToTimeSetting={openTimers}
      />
    </section>
  );
}

/**
 * The page on which a linkage is added, edited or deleted. It reads like a sentence: if these conditions are met, do
 * that.
 */
export const DeviceLinkNewAddEditPage = (props: SceneEditorProps) => (
  <RecordEditor
    {...props}
    record={props.sceneData}
    store={sceneStore}
    title={appText(props.sceneData ? "编辑设备联动" : "新建设备联动")}
    leaveText={appText("您将要退出此(设备联动)页面，是否保存对此页面的修改？")}
    deleteText={appText("是否删除该设备联动")}
    deletingText={appText("正在保存")}
    draftOf={toLinkageDraft}
    withoutDeleted={withoutDeletedConditions}
    linked={[["relationship", "conditions"]]}
    rejectsDraft={rejectsDraft}
    bodyOf={linkageBody}
    add={AddDeviceLink}
    update={UpdateDeviceLink}
  >
    {(draft, edit) => {
      const part = { draft, edit, navigator: props.navigator };
      return (
        <div className="linkageedit">
          <Head {...part} />
          <SentenceHeading title={appText("如果满足")} />
          <ConditionsSection {...part} />
          <SentenceHeading title={appText("就执行")} />
          <DLActionListView
            actionMap={draft.steps}
            navigator={props.navigator}
            reloadAction={(steps) => edit({ steps })}
          />
        </div>
      );
    }}
  </RecordEditor>
);
