import { isCloudLogin } from "#app/base/flags";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { addMenuEntries } from "./addMenuEntries";

/**
 * Whether devices are missing and can be added, which needs the cloud. Alarm inputs of an indoor station aren't
 * devices.
 */
const isNewHome = (): boolean =>
  isCloudLogin() &&
  [AppData.deviceMap, AppData.meterMap].every(({ size }) => size === 0) &&
  [...AppData.vDeviceMap.values()].every(({ masterDeviceKey }) => AppData.intercomMap.has(masterDeviceKey));

/** Replaces scenes and cards if there are none. In a home without devices it has buttons to add the first things. */
export function EmptyRoom({ navigator }: { navigator: Navigator }) {
  const [first, ...others] = isNewHome() ? addMenuEntries(navigator) : [];
  return (
    <div className={first ? "frosted blank first" : "frosted blank"}>
      <NoneInfoView
        imageSource="home_none_device"
        info={appText("此房间未创建情景模式，无可控设备")}
        infoTextSize={GlobalStyles.heading_third.fontSize}
      />
      {first && <RoundTextButton title={appText(first.title)} onPress={first.choose} />}
      {first && (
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
