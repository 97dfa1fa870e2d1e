import { useState } from "react";
import { runScene } from "#app/automation/runScene";
import type { SceneRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { UpdateDeviceLinkState } from "#app/communication/requests/SceneRequests";
import { failureText } from "#app/communication/rest/failureText";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { HeaderTab } from "#app/widgets/frames/HeaderTab";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { DeviceLinkageCell } from "./DeviceLinkageCell";
import "./linkage.css";

/**
 * Switches that the user has toggled, by linkage. They show the requested state until the linkages in the model change.
 */
interface ToggledSwitches {
  revision: number;
  states: Record<string, boolean | undefined>;
}

/** The tab "联动" (linkages). */
export function DeviceLinkagePage({ navigator }: PageProps) {
  const revision = useModelEvents("scene");
  const [toggled, setToggled] = useState<ToggledSwitches>({ revision, states: {} });
  const states = toggled.revision === revision ? toggled.states : {};
  const { sendRequest, loadingOverlay } = useRequest();

  const open = (sceneData?: SceneRecord) =>
    navigator.push({
      name: "DeviceLinkNewAddEditPage",
      component: "DeviceLinkNewAddEditPage",
      params: sceneData && { sceneData },
    });
  const switchLinkage = (linkage: SceneRecord, isOn: boolean) => {
    const show = (state?: boolean) => setToggled({ revision, states: { ...states, [linkage.sceneId]: state } });
    show(isOn);
    sendRequest({
      title: "",
      send: (ok, fail) => UpdateDeviceLinkState(linkage, isOn, ok, fail),
      okToast: appText("成功").trim(),
      failToast: appText("失败").trim(),
      failed: () => show(),
    });
  };
  const linkages = [...AppData.sceneMap.values()].filter(({ flag }) => sameId(flag, 1));
  return (
    <>
      <HeaderTab
        navigator={navigator}
        title={appText("联动")}
        rightImage="common_add_round"
        rightLabel={appText("添加")}
        rightButtonAction={() => open()}
        header="linkage_background"
        text={appText("让智能设备在家居环境变化时自动响应")}
        isEmpty={linkages.length === 0}
        noneImage="none_linkage"
        noneText={appText("未创建联动，点击 ㊉ 添加")}
      >
        <div className="rows linkages">
          {linkages.map((linkage) => (
            <DeviceLinkageCell
              key={linkage.sceneId}
              linkage={linkage}
              isOn={states[linkage.sceneId] ?? linkage.state === "enable"}
              open={() => open(linkage)}
              run={() => runScene(linkage, failureText)}
              setEnabled={(isOn) => switchLinkage(linkage, isOn)}
            />
          ))}
        </div>
      </HeaderTab>
      {loadingOverlay}
    </>
  );
}
