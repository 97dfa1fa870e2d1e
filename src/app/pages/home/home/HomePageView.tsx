import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { houseCity } from "#app/model/houseCity";
import type { Navigator } from "#app/navigation/stack";
import { useCardHost } from "#app/pages/home/card/useCardHost";
import { openHouseEditor } from "#app/pages/home/house/openHouseEditor";
import { openMessageCenter } from "#app/pages/home/message/openMessageCenter";
import { windowSize } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { AddMenu } from "#app/widgets/dialogs/AddMenu";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { NetworkPromptView } from "#app/widgets/frames/NetworkPromptView";
import { SimpleTitleView } from "#app/widgets/frames/SimpleTitleView";
import { WallpaperTab } from "#app/widgets/frames/WallpaperTab";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useHomeLoadState } from "#app/widgets/hooks/useHomeLoadState";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { addMenuEntries } from "./addMenuEntries";
import { HomeBody } from "./HomeBody";
import { dismissGuide } from "./newbieGuide";
import { useHasNewMessage } from "./useHasNewMessage";
import "./home.css";

/** The first tab: weather, favorites and rooms of the house. */
export function HomePageView({ navigator }: { navigator: Navigator }) {
  const { phase, retry } = useHomeLoadState();
  const hasNews = useHasNewMessage();
  const [adds, setAdds] = useState(false);
  const { host, sheet } = useCardHost(navigator, true);
  useAppEvent("houseInfoUpdate", ({ houseId, name, location }) => {
    if (sameId(houseId, AppData.houseId)) Object.assign(AppData, { houseName: name, location });
  });
  useModelEvents("room", "houseInfoUpdate");
  useAppEvent("onPressNotification", () => {
    if (isCloudLogin()) dismissGuide();
  });
  return (
    <WallpaperTab className="home">
      <SimpleTitleView
        title={AppData.houseName || appText("我的家庭")}
        clickTitleAction={() => openHouseEditor(navigator, { houseLocation: houseCity() })}
        isShowLeftSelectArrows
        rightSecondaryImage={hasNews ? "home_message_alert" : "home_message_center"}
        rightSecondaryLabel={appText("消息中心")}
        rightSecondaryDescription={hasNews ? appText("有新消息") : undefined}
        rightSecondaryButtonAction={() => openMessageCenter(navigator, "消息中心")}
        rightImage="common_add_round"
        rightLabel={appText("添加")}
        rightButtonAction={() => setAdds(true)}
      />
      <NetworkPromptView navigator={navigator} />
      <HomeBody phase={phase} retry={retry} host={host} windowWidth={windowSize().width} />
      <LoadingView isShow={phase === "loading"} />
      {adds && <AddMenu entries={addMenuEntries(navigator)} close={() => setAdds(false)} />}
      {sheet}
    </WallpaperTab>
  );
}
