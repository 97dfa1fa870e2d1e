import { ActionList } from "#app/automation/ActionList";
import { NameRow } from "#app/automation/NameRow";
import { RecordEditor, type RecordStore, type UpdateDraft } from "#app/automation/RecordEditor";
import { SentenceHeading } from "#app/automation/SentenceHeading";
import { StaticItemRow } from "#app/automation/StaticItemRow";
import { useDeleteConfirmation } from "#app/automation/useDeleteConfirmation";
import { type SensorItem, sensorListOf, sensorText } from "#app/automation/zoneSensors";
import type { DefenceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  AddSecurityLink,
  DeleteSecurityLink,
  UpdateSecurityLink,
} from "#app/communication/requests/SecurityLinkageHttp";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { type ItemChoiceInputs, openItemChoice } from "#app/pages/editors/itemChoice/openItemChoice";
import { openSensorChoice } from "#app/pages/editors/zoneSensor/openSensorChoice";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { judgeTextInputLength } from "#app/widgets/inputs/judgeTextInputLength";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { EmptyRow } from "#app/widgets/lists/EmptyRow";
import { openZoneDelay } from "./openZoneDelay";
import { toZoneDraft, withoutDeletedDevices, type ZoneDraft, zoneBody } from "./zoneDraft";
import "./zoneEditor.css";

const KINDS = [
  [0, "不可撤防"],
  [1, "普通防区"],
] as const;

const zoneStore: RecordStore<DefenceRecord> = {
  records: () => AppData.defenceMap,
  newest: ({ defenceId }) => AppData.defenceMap.get(String(defenceId)),
  isSame: ({ defenceCode }, sent) => sameId(defenceCode, sent["defenceCode"]),
  remove: ({ defenceId }, ok, fail) => DeleteSecurityLink(defenceId, ok, fail),
};

/** Returns whether the zone can't be saved, and shows the reason. */
function rejectsDraft({ alias, sensors }: ZoneDraft): boolean {
  // Check the sensors that would be stored: a zone without any would only seem to protect the home.
  const missing = sensorListOf(sensors).length === 0 ? "请添加触发条件" : alias.trim() === "" && "请输入安防联动名称";
  if (missing) toastShow(appText(missing));
  return missing !== false || judgeTextInputLength(textInContext("length", "安防"), alias, nameLimits.zone);
}

interface PartProps {
  draft: ZoneDraft;
  edit: UpdateDraft<ZoneDraft>;
  navigator: Navigator;
}

/** The settings of a zone: its name, its type (whether it can be disarmed), and its delay. */
function Head({ draft, edit, navigator, isNew }: PartProps & { isNew: boolean }) {
  const { alias, defaultDefence, delayTime } = draft;
  const minuteValue = Math.floor(delayTime / 60);
  const secondValue = delayTime % 60;
  const openDelay = () =>
    openZoneDelay(navigator, {
      minuteValue,
      secondValue,
      settingDelayTime: (minutes, seconds) => edit({ delayTime: 60 * minutes + seconds }),
    });
  return (
    <section className="rows">
      <NameRow hint={appText("请输入名称")} name={alias} change={(typed) => edit({ alias: typed })} />
      <div className="row">
        <span className="one">{isNew ? textInContext("zone", "选择类型") : appText("安防类型")}</span>
        {KINDS.map(([kind, name]) => {
          const isChosen = kind === defaultDefence;
          if (!isNew)
            return (
              isChosen && (
                <span key={kind} className="tag sel">
                  {appText(name)}
                </span>
              )
            );
          return (
            <button
              type="button"
              key={kind}
              className={isChosen ? "tag hit sel" : "tag hit"}
              aria-pressed={isChosen}
              onClick={() => edit({ defaultDefence: kind }, "minor")}
            >
              {appText(name)}
            </button>
          );
        })}
      </div>
      {defaultDefence === 1 && (
        <button type="button" className="row" onClick={openDelay}>
          <span className="one">{appText("设置延时时间")}</span>
          <span className="val">
            {minuteValue} {appText("分").trim()} {secondValue} {appText("秒").trim()}
          </span>
          <Picture name="common_click_right" className="go" />
        </button>
      )}
    </section>
  );
}

/** The sensors that trigger the alarm. */
function Sensors({ draft: { sensors }, edit, navigator }: PartProps) {
  const [askDeletion, question] = useDeleteConfirmation<SensorItem>((item) =>
    edit({ sensors: sensors.filter((other) => other !== item) }),
  );
  const shown = sensors.filter(({ deviceModel }) => deviceModel.attachInfo?.defence.supportSensor);
  const choose = () =>
    openSensorChoice(navigator, { selectDeviceList: sensors, getCondition: (items) => edit({ sensors: items }) });
  return (
    <>
      <SentenceHeading title={appText("如果触发某个条件时")} add={choose} />
      {shown.length === 0 && <EmptyRow text={appText("未添加触发条件的设备")} />}
      <div className="rows">
        {shown.map((item, index) => (
          <StaticItemRow key={index} item={item} text={sensorText(item)} longPress={askDeletion} />
        ))}
      </div>
      {question}
    </>
  );
}

/** The actions that the alarm executes. */
function Alarms({ draft: { items, indoor }, edit, navigator }: PartProps) {
  const change: ItemChoiceInputs["getDeviceArray"] = (nextItems, _zones, nextIndoor) =>
    edit({ items: nextItems, indoor: nextIndoor });
  return (
    <>
      <ActionList
        clause={appText("就执行以下结果")}
        items={items}
        indoor={indoor}
        change={change}
        add={() =>
          openItemChoice(navigator, {
            selectedDevice: items,
            selectedIndoor: indoor,
            isShowScene: true,
            getDeviceArray: change,
          })
        }
      />
      {items.length + indoor.length === 0 && <EmptyRow text={appText("未添加报警动作的设备")} />}
    </>
  );
}

/** The page on which a security zone is added, edited or deleted. */
export const SecurityLinkageAddEdit = ({ defence, ...page }: PageProps & { defence?: DefenceRecord }) => (
  <RecordEditor
    {...page}
    record={defence}
    store={zoneStore}
    title={textInContext("editor", "防区")}
    leaveText={appText("您将要退出此(安防配置)页面，是否保存对此页面的修改？")}
    deleteText={appText("是否删除该安防联动")}
    deletingText={appText("正在保存")}
    draftOf={toZoneDraft}
    withoutDeleted={withoutDeletedDevices}
    linked={[["defaultDefence", "delayTime"]]}
    mergedLists={{ sensors: "byId", items: "byId", indoor: "byId" }}
    rejectsDraft={rejectsDraft}
    bodyOf={zoneBody}
    add={AddSecurityLink}
    update={UpdateSecurityLink}
  >
    {(draft, edit) => {
      const part = { draft, edit, navigator: page.navigator };
      return (
        <div className="zoneedit">
          <Head {...part} isNew={!defence} />
          <Sensors {...part} />
          <Alarms {...part} />
        </div>
      );
    }}
  </RecordEditor>
);
