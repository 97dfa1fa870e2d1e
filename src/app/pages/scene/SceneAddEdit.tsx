import { useState } from "react";
import { ActionList } from "../../automation/ActionList";
import { isCloudLogin } from "../../base/flags";
import type { SceneRecord } from "../../base/records";
import { toastShow } from "../../base/toast";
import { AddScene, DelScene, UpdateScene } from "../../communication/requests/SceneRequests";
import { AppData } from "../../model/AppData";
import { session } from "../../model/session";
import type { PageProps } from "../../navigation/registers";
import { appText, textAbout } from "../../translation/appText";
import { RoundTextButton } from "../../widgets/controls/RoundTextButton";
import { PopUpBoxModal } from "../../widgets/dialogs/PopUpBox";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useModel } from "../../widgets/hooks/useModel";
import { useRequest } from "../../widgets/hooks/useRequest";
import { useSaveQuestion } from "../../widgets/hooks/useSaveQuestion";
import { judgeTextInputLength } from "../../widgets/inputs/judgeTextInputLength";
import { openItemChoice } from "../itemChoice/openItemChoice";
import { SceneHead } from "./SceneHead";
import { draftOf, type SceneDraft, sceneBody, stillThere } from "./sceneDraft";

/** The bytes that a name may have. */
const LONGEST = 10;

/** Tells what a scene lacks to be saved. */
function isFaulty({ alias, items, zones }: SceneDraft): boolean {
  const lack = items.length + zones.length === 0 ? "请先添加设备" : alias === "" && "请输入情景模式名称";
  if (lack) toastShow(appText(lack));
  return lack !== false || judgeTextInputLength(appText("情景模式名"), alias, LONGEST);
}

interface SceneAddEditProps extends PageProps {
  /** The scene to edit; without it a new one is made. */
  sceneData?: SceneRecord;
}

function SceneForm({ navigator, route, sceneData, isReady }: SceneAddEditProps & { isReady: boolean }) {
  // The record handed over may be older than what the cloud has told since.
  const live = () => sceneData && (AppData.sceneMap.get(String(sceneData.sceneId)) ?? sceneData);
  const [edited, setDraft] = useState(() => draftOf(live()));
  useModel("device", "vdevice", "defence");
  const draft = stillThere(edited);
  const [isDeleting, setDeleting] = useState(false);
  const { ask, cover, isBusy } = useRequest();
  const deletion = useRequest();
  const leave = () => navigator.remove(route);

  const save = () => {
    if (!isReady) return toastShow(appText(session.failed ? "数据加载失败" : "数据加载中"));
    if (deletion.isBusy || isFaulty(draft)) return;
    const send = sceneData ? UpdateScene : AddScene;
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => send(sceneBody(draft, live()), ok, fail),
      done: leave,
    });
  };
  const remove = (scene: SceneRecord) => {
    setDeleting(false);
    deletion.ask({ failToast: appText("删除失败"), send: (ok, fail) => DelScene(scene, ok, fail), done: leave });
  };
  const text = appText("您将要退出此(情景模式)页面，是否保存对此页面的修改？");
  const { changed, guard, question } = useSaveQuestion({ text, save, leave, isSaving: isBusy });
  const edit = (values: Partial<SceneDraft>) => {
    changed();
    setDraft((before) => ({ ...before, ...values }));
  };
  const { items, zones } = draft;
  const chooseItems = () =>
    openItemChoice(navigator, {
      selectedDevice: items,
      selectedDefence: zones,
      getDeviceArray: (chosen, chosenZones) => edit({ items: chosen, zones: chosenZones }),
    });
  return (
    <SettingsPage title={textAbout("editor", "情景模式")} navigator={navigator} act={save} {...guard}>
      <div className="sceneedit" inert={!isReady}>
        <SceneHead draft={draft} edit={edit} navigator={navigator} />
        <ActionList
          items={items}
          zones={zones}
          change={(next, nextZones) => edit({ items: next, zones: nextZones })}
          add={chooseItems}
        />
        {sceneData && isCloudLogin() && (
          <RoundTextButton
            title={appText("删除")}
            disabled={deletion.isBusy}
            onPress={() => setDeleting(true)}
            customStyle={{ background: "var(--danger)", marginTop: 20 }}
          />
        )}
      </div>
      {sceneData && (
        <PopUpBoxModal
          visible={isDeleting}
          tipMessage={appText("是否删除该情景模式")}
          cancleButtonAction={() => setDeleting(false)}
          okButtonAction={() => remove(sceneData)}
        />
      )}
      {question}
      {cover}
    </SettingsPage>
  );
}

/**
 * Makes a scene, or changes or deletes one. The phone's copy of the home and a gateway lack some of what actions are for: they
 * would be gone with the save. So it is only shown until the cloud's home is there, and then read anew.
 */
export function SceneAddEdit(props: SceneAddEditProps) {
  useModel("startGetAlarmList");
  const isReady = session.loaded && isCloudLogin();
  return <SceneForm key={String(isReady)} {...props} isReady={isReady} />;
}
