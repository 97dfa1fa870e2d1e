import { useState } from "react";
import { GlobalStyles } from "../../look/GlobalStyles";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { LoadingView } from "../../widgets/dialogs/LoadingView";
import { NetworkPromptView } from "../../widgets/frames/NetworkPromptView";
import { NoneInfoView } from "../../widgets/frames/NoneInfoView";
import { RetryView } from "../../widgets/frames/RetryView";
import { SimpleTitleView } from "../../widgets/frames/SimpleTitleView";
import { useHomePhase } from "../../widgets/hooks/useHomePhase";
import { useModel } from "../../widgets/hooks/useModel";
import { useSky } from "../../widgets/hooks/useSky";
import { useTabScroll } from "../../widgets/hooks/useTabScroll";
import { CountHelp } from "./CountHelp";
import { RoomCounts } from "./RoomCounts";
import "./room.css";

/** The tab 房间: all rooms, and what is on in them. */
export function RoomOverviewPage({ navigator }: PageProps) {
  useModel("room");
  const overflowY = useTabScroll();
  const [showHelp, setShowHelp] = useState(false);
  const [showTitle, setShowTitle] = useState(false);
  const hasRooms = AppData.roomMap.size > 0;
  useSky(hasRooms && !showTitle ? "room_background" : undefined);
  const { phase, retry } = useHomePhase();
  return (
    <div className="rooms">
      <div className={showTitle && hasRooms ? "top solid" : "top"}>
        <SimpleTitleView
          title={appText("房间")}
          rightImage="info"
          rightLabel={appText("使用帮助")}
          rightButtonAction={() => setShowHelp(true)}
        />
        <NetworkPromptView navigator={navigator} />
      </div>
      {hasRooms && (
        <div
          className="scroll"
          style={{ overflowY }}
          onScroll={({ currentTarget }) => setShowTitle(currentTarget.scrollTop > GlobalStyles.TitleViewHeight)}
        >
          <div className="head">
            <Picture name="room_background" className="fill" />
            <p>{appText("可快速查看房间中设备的运行状态")}</p>
          </div>
          <RoomCounts navigator={navigator} />
        </div>
      )}
      {!hasRooms && phase === "ready" && <NoneInfoView imageSource="none_room" info={appText("未创建房间")} />}
      {!hasRooms && phase === "failed" && (
        <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />
      )}
      <LoadingView isShow={phase === "loading"} />
      {showHelp && <CountHelp close={() => setShowHelp(false)} />}
    </div>
  );
}
