import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { HeaderTab } from "#app/widgets/frames/HeaderTab";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { openRoomEditor } from "./openRoomEditor";
import { RoomCountHelp } from "./RoomCountHelp";
import { RoomCounts } from "./RoomCounts";

/** The tab 房间: all rooms, with the number of devices that are on. */
export function RoomOverviewPage({ navigator }: PageProps) {
  useModelEvents("room");
  const [showHelp, setShowHelp] = useState(false);
  return (
    <>
      <HeaderTab
        navigator={navigator}
        title={appText("房间")}
        rightImage="info"
        rightLabel={appText("使用帮助")}
        rightButtonAction={() => setShowHelp(true)}
        header="room_background"
        text={appText("可快速查看房间中设备的运行状态")}
        isEmpty={AppData.roomMap.size === 0}
        noneImage="none_room"
        noneText={appText("未创建房间")}
        noneButton={
          isCloudLogin() && (
            <RoundTextButton
              title={appText("添加房间")}
              onPress={() => openRoomEditor(navigator)}
              customStyle={{ marginTop: 24 }}
            />
          )
        }
      >
        <RoomCounts navigator={navigator} />
      </HeaderTab>
      {showHelp && <RoomCountHelp close={() => setShowHelp(false)} />}
    </>
  );
}
