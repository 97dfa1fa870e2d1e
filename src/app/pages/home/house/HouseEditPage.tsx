import { useEffect, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { updateHouse } from "#app/communication/requests/HouseHttp";
import { AppData } from "#app/model/AppData";
import { houseCity, knownCity } from "#app/model/houseCity";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { openCityChoice } from "./openCityChoice";
import type { HouseEditorInputs } from "./openHouseEditor";
import { useWallpaperChoice } from "./useWallpaperChoice";
import { WallpaperStrip } from "./WallpaperStrip";

/** Maximum time (ms) that a search for the phone's position is shown. */
const MAX_SEARCH_MS = 10_000;
/** Delay (ms) before the page closes, so that the home behind it has already changed. */
const CLOSE_DELAY_MS = 500;

/** Settings of the current house: its name, city and wallpaper. */
export function HouseEditPage({ navigator, houseLocation }: PageProps & HouseEditorInputs) {
  const [changes, setChanges] = useState<{ name?: string; location?: string | undefined }>({});
  const change = (values: typeof changes) => setChanges((previous) => ({ ...previous, ...values }));
  useModelEvents("houseInfoUpdate");
  const currentCity = houseCity();
  const [initialCity] = useState(currentCity);
  // Fields that the user hasn't changed follow the model: another phone may save the house, or a load bring newer values.
  const saved = {
    name: AppData.houseName ?? "",
    location: currentCity === initialCity ? knownCity(houseLocation) : currentCity,
  };
  const { name = saved.name, location = saved.location } = changes;
  const [isRenaming, setRenaming] = useState(false);
  const [isLocating, setLocating] = useState(false);
  const choice = useWallpaperChoice();
  const { sendRequest, ...request } = useRequest();

  const searchTimeout = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(searchTimeout.current), []);
  const stopLocating = () => {
    clearTimeout(searchTimeout.current);
    setLocating(false);
  };
  useAppEvent("houseInfoUpdate", (house) => {
    if (sameId(house.houseId, AppData.houseId)) stopLocating();
  });

  const chooseCity = () => {
    if (!isCloudLogin()) return;
    clearTimeout(searchTimeout.current);
    setLocating(!location);
    openCityChoice(navigator, {
      houseLocation: location,
      changePosition(city) {
        change({ location: city });
        stopLocating();
      },
      removeLoadingView() {
        // The city at the phone's position is saved immediately, and arrives as a notice.
        change({ location: undefined });
        searchTimeout.current = setTimeout(stopLocating, MAX_SEARCH_MS);
      },
      restoreLocation: stopLocating,
    });
  };
  const save = () => {
    if (!location) return toastShow(appText("请先确定家庭位置"));
    const { houseId } = AppData;
    choice.keepPhoto();
    sendRequest({
      title: appText("正在保存"),
      send(ok, fail) {
        const done = () => {
          choice.save(houseId);
          setTimeout(ok, CLOSE_DELAY_MS, {});
        };
        updateHouse({ houseId, name, location }, done, fail);
      },
      done: () => navigator.pop(),
    });
  };
  const { page } = useEditorPage({
    navigator,
    isChanged: name !== saved.name || location !== saved.location || choice.isChanged,
    save,
    request,
  });
  return (
    <SettingsPage title={appText("家庭管理")} {...page}>
      <div className="rows">
        <CommonCell_PTP
          title={appText("家庭名称")}
          cHeight={60}
          value={name}
          rightImage={isCloudLogin() ? "common_click_right" : undefined}
          clickAction={() => isCloudLogin() && setRenaming(true)}
        />
        <CommonCell_PTP
          title={appText("家庭位置")}
          cHeight={60}
          rightButton={
            isLocating ? <i className="turn" /> : <span className="val one">{location || appText("未知地点")}</span>
          }
          rightImage={isCloudLogin() ? "common_click_right" : undefined}
          clickAction={chooseCity}
        />
      </div>
      <p className="cap">{appText("家庭主题壁纸")}</p>
      <WallpaperStrip choice={choice} />
      <p className="cap">{appText("注：长按添加的自定义图片可以删除该图片")}</p>
      {isRenaming && (
        <AlertView
          visible
          title={appText("重命名")}
          titleOfTextinputList={[""]}
          textValueArray={[name]}
          maxLengthArray={[nameLimits.home]}
          okButtonAction={([typed = ""]) => {
            change({ name: typed });
            setRenaming(false);
          }}
          cancleButtonAction={() => setRenaming(false)}
        />
      )}
    </SettingsPage>
  );
}
