import { useState } from "react";
import type { SceneListItem } from "#app/automation/editorItem";
import { SceneDeviceLinkDecode } from "#app/automation/SceneFormatUtil";
import type { ActionListEntry, Id, SceneRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { sceneIcon } from "#app/pages/editors/scene/SceneIcon";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { ChooserList, ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { SceneChoiceInputs } from "./openSceneChoice";

/**
 * Returns the actions of a scene for devices behind this gateway, or behind any gateway if `gatewayKey` is `undefined`.
 */
function actionsBehind(gatewayKey: string | undefined, { actionList }: SceneRecord): SceneListItem[] {
  const isCopied = (entry: ActionListEntry) => {
    const deviceGateway = "deviceKey" in entry && AppData.deviceMap.get(entry.deviceKey)?.gatewayDeviceKey;
    return deviceGateway && (gatewayKey ? deviceGateway === gatewayKey : entry.type === "controlDevice");
  };
  return SceneDeviceLinkDecode(actionList?.filter(isCopied));
}

/** The page on which the user selects a scene: to copy its actions, or to run it in a linkage. */
export function TouchControlSceneSelectPage({ navigator, ...choice }: PageProps & SceneChoiceInputs) {
  const [marked, setMarked] = useState<Id>(choice.isNeedId ? choice.selectedId : "");
  const [isConfirming, setConfirming] = useState(false);
  useModelEvents("scene");
  const scene = AppData.sceneMap.get(String(marked));
  const room = choice.isNeedId ? choice.roomId : "";
  const isOffered = ({ flag, roomId }: SceneRecord) => sameId(flag, 0) && (room === "" || sameId(roomId, room));
  const scenes = [...AppData.sceneMap.values()].filter(isOffered);

  const tap = (sceneId: Id) => setMarked(choice.isNeedId && sameId(sceneId, marked) ? "" : sceneId);
  const save = () => {
    if (!choice.isNeedId) return scene ? setConfirming(true) : toastShow(appText("请选择一个情景模式"));
    choice.sceneCallBack(scene?.sceneId ?? "");
    navigator.pop();
  };
  const copy = () => {
    setConfirming(false);
    if (choice.isNeedId || !scene) return;
    choice.sceneCallBack(actionsBehind(choice.gatewayDeviceKey, scene));
    navigator.pop();
  };
  return (
    <ListPage title={appText("选择情景模式")} navigator={navigator} onAction={save}>
      <ChooserList
        sections={scenes.length > 0 ? [{ key: "", data: scenes }] : []}
        row={({ sceneId, imageId, alias = "" }) => (
          <CommonCell_PTP
            cHeight={ROW_HEIGHT}
            showImageTitleLine
            leftImage={sceneIcon(imageId)}
            title={alias}
            isSelected={sameId(sceneId, marked)}
            clickAction={() => tap(sceneId)}
          />
        )}
        none={
          <NoneInfoView
            imageSource="home_none_device"
            info={appText(room === "" ? "还没有创建情景模式" : "该房间没有任何情景模式")}
          />
        }
      />
      <PopUpBoxModal
        visible={isConfirming}
        tipMessage={appText("已经存在的配置信息将会被该情景模式中同网关的配置信息覆盖")}
        cancleButtonAction={() => setConfirming(false)}
        okButtonAction={copy}
      />
    </ListPage>
  );
}
