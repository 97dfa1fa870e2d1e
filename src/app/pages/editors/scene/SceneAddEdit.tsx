import { ActionList } from "#app/automation/ActionList";
import { RecordEditor } from "#app/automation/RecordEditor";
import { type SceneEditorProps, sceneStore } from "#app/automation/sceneStore";
import { toastShow } from "#app/base/toast";
import { AddScene, UpdateScene } from "#app/communication/requests/SceneRequests";
import { openItemChoice } from "#app/pages/editors/itemChoice/openItemChoice";
import { appText, textInContext } from "#app/translation/appText";
import { judgeTextInputLength } from "#app/widgets/inputs/judgeTextInputLength";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { SceneHead } from "./SceneHead";
import { type SceneDraft, sceneBody, toSceneDraft, withoutDeletedActions } from "./sceneDraft";

/** Returns whether the scene can't be saved, and shows the reason. */
function rejectsDraft({ alias, items, zones }: SceneDraft): boolean {
  const missing = items.length + zones.length === 0 ? "请先添加设备" : alias === "" && "请输入情景模式名称";
  if (missing) toastShow(appText(missing));
  return missing !== false || judgeTextInputLength(appText("情景模式名"), alias, nameLimits.scene);
}

/** The page on which a scene is added, edited or deleted. */
export const SceneAddEdit = (props: SceneEditorProps) => (
  <RecordEditor
    {...props}
    record={props.sceneData}
    store={sceneStore}
    title={textInContext("editor", "情景模式")}
    leaveText={appText("您将要退出此(情景模式)页面，是否保存对此页面的修改？")}
    deleteText={appText("是否删除该情景模式")}
    deleteFailed={appText("删除失败")}
    draftOf={toSceneDraft}
    withoutDeleted={withoutDeletedActions}
    linked={[["isInRoom", "roomId"]]}
    mergedLists={{ items: "byId", zones: "byId", timers: "byContent" }}
    rejectsDraft={rejectsDraft}
    bodyOf={sceneBody}
    add={AddScene}
    update={UpdateScene}
  >
    {(draft, edit) => (
      <div className="sceneedit">
        <SceneHead draft={draft} edit={edit} navigator={props.navigator} />
        <ActionList
          items={draft.items}
          zones={draft.zones}
          change={(items, zones) => edit({ items, zones })}
          add={() =>
            openItemChoice(props.navigator, {
              selectedDevice: draft.items,
              selectedDefence: draft.zones,
              getDeviceArray: (items, zones) => edit({ items, zones }),
            })
          }
        />
      </div>
    )}
  </RecordEditor>
);
