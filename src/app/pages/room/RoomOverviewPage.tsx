import { useContext, useState } from "react";
import { GlobalStyles } from "../../base/GlobalStyles";
import { AppData } from "../../model/AppData";
import { Covered } from "../../navigation/covered";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { NoneInfoView } from "../../widgets/NoneInfoView";
import { Picture } from "../../widgets/Picture";
import { SimpleTitleView } from "../../widgets/SimpleTitleView";
import { useAppEvent } from "../../widgets/useAppEvent";
import { useModel } from "../../widgets/useModel";
import { NetworkPromptView } from "../main/NetworkPromptView";
import { CountHelp } from "./CountHelp";
import { RoomCounts } from "./RoomCounts";

/** The tab 房间: all rooms, and what is on in them. */
export function RoomOverviewPage({ navigator }: PageProps) {
  const covered = useContext(Covered);
  useModel("room");
  const [canScroll, setCanScroll] = useState(true);
  useAppEvent("speechballDragStart", () => setCanScroll(false));
  useAppEvent("speechballDragEnd", () => setCanScroll(true));
  const [showHelp, setShowHelp] = useState(false);
  const [showTitle, setShowTitle] = useState(false);
  const hasRooms = AppData.roomMap.size > 0;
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
      {hasRooms ? (
        <div
          className="scroll"
          style={{ overflowY: canScroll ? "auto" : "hidden" }}
          onScroll={({ currentTarget }) => setShowTitle(currentTarget.scrollTop > GlobalStyles.TitleViewHeight)}
        >
          <div className="head">
            <Picture name="room_background" className="fill" />
            <p>{appText("可快速查看房间中设备的运行状态")}</p>
          </div>
          <RoomCounts navigator={navigator} />
        </div>
      ) : (
        <NoneInfoView imageSource="none_room" info={appText("未创建房间")} />
      )}
      {showHelp && !covered && <CountHelp close={() => setShowHelp(false)} />}
    </div>
  );
}
