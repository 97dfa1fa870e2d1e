import { isCloudLogin } from "#app/base/flags";
import type { RoomRecord } from "#app/base/records";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { cardRecords } from "#app/pages/home/card/homeLists";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { addMenuEntries } from "./addMenuEntries";

/**
 * Replaces the scenes and cards of a room, or of the favorites, if there are none. With a cloud login, a room has a button
 * to add a device. If no room has a card yet, there are buttons to add other things, too; otherwise the favorites say how
 * to add some.
 */
export function EmptyRoom({ room, navigator }: { room: RoomRecord | undefined; navigator: Navigator }) {
  const hasCards = cardRecords(({ roomId }) => AppData.roomMap.has(String(roomId))).length > 0;
  const [first, ...others] = isCloudLogin() && (room || !hasCards) ? addMenuEntries(navigator, room) : [];
  const showsHint = isCloudLogin() && hasCards && !room;
  return (
    <div className={first || showsHint ? "frosted blank first" : "frosted blank"}>
      <NoneInfoView
        imageSource="home_none_device"
        info={appText("此房间未创建情景模式，无可控设备")}
        infoTextSize={GlobalStyles.heading_third.fontSize}
      />
      {showsHint && (
        <p className="hint">{appText("设备在左侧的房间里。长按设备，再打开“设为常用”，它就会出现在这里")}</p>
      )}
      {first && <RoundTextButton title={appText(first.title)} onPress={first.choose} />}
      {first && !hasCards && (
        <div className="also">
          {others.map(({ title, picture, choose }) => (
            <button type="button" key={title} onClick={choose}>
              <Picture name={picture} />
              {appText(title)}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
