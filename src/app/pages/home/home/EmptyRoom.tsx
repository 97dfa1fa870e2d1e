import { isCloudLogin } from "#app/base/flags";
import type { RoomRecord } from "#app/base/records";
import { GlobalStyles } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { cardRecords } from "#app/pages/home/card/homeLists";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { addMenuEntries } from "./addMenuEntries";

/**
 * Replaces the scenes and cards of a room, or of the favorites, if there are none. A room has a button to add a device, and
 * a home without cards others, too. Otherwise the favorites say how to add some. All this needs the cloud.
 */
export function EmptyRoom({ room, navigator }: { room: RoomRecord | undefined; navigator: Navigator }) {
  const hasCards = cardRecords().length > 0;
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
