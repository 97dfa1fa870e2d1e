import { useRef, useState } from "react";
import { isCloudLogin } from "../../base/flags";
import type { Id } from "../../base/records";
import { AppData } from "../../model/AppData";
import { windowSize } from "../../platform/phone";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/Picture";
import { RoundTextButton } from "../../widgets/RoundTextButton";
import { useAppEvent } from "../../widgets/useAppEvent";
import { useModel } from "../../widgets/useModel";
import type { CardHost } from "./cardTaps";
import { HomeContents } from "./HomeContents";
import { RoomColumn } from "./RoomColumn";
import type { HomePhase } from "./useHomePhase";

/** The first heading stands above the column. */
const HEADING = 30;

/** What lies under the bars: the weather's place, the rooms, and what is in the chosen one. */
export function HomeBody({ phase, retry, host }: { phase: HomePhase; retry(): void; host: CardHost }) {
  useModel("room");
  const [weather] = useState(() => (isCloudLogin() ? windowSize().height / 7.5 : 0));
  const [canScroll, setCanScroll] = useState(true);
  useAppEvent("speechballDragStart", () => setCanScroll(false));
  useAppEvent("speechballDragEnd", () => setCanScroll(true));

  const [roomId, setRoomId] = useState<Id>();
  const room = AppData.roomMap.get(String(roomId));
  // A room that was deleted elsewhere is not chosen again when its id returns.
  if (roomId !== undefined && !room) setRoomId(undefined);

  const column = useRef<HTMLElement>(null);
  const scrolled = useRef(0);
  const placeColumn = () => {
    column.current?.style.setProperty("top", `${Math.max(weather + HEADING - scrolled.current, 0)}px`);
  };
  return (
    <div className="body">
      <div
        className="scroll"
        style={{ overflowY: canScroll ? "auto" : "hidden" }}
        onScroll={({ currentTarget }) => {
          scrolled.current = currentTarget.scrollTop;
          placeColumn();
        }}
      >
        <div style={{ height: weather }} />
        {phase === "ready" && (
          <div className="right">
            <HomeContents room={room} host={host} />
          </div>
        )}
        {phase === "failed" && (
          <div className="retry">
            <Picture name="none_network" />
            <p>{appText("   网络貌似不给力~\n请检查你的网络设置")}</p>
            <RoundTextButton title={appText("重试")} onPress={retry} />
          </div>
        )}
      </div>
      {phase === "ready" && (
        <RoomColumn
          ref={(element) => {
            column.current = element;
            placeColumn();
          }}
          navigator={host.navigator}
          chosen={room}
          choose={(chosen) => setRoomId(chosen?.roomId)}
        />
      )}
    </div>
  );
}
