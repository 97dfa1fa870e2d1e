import { useState } from "react";
import { Crest } from "../../automation/Crest";
import { openKeyIcons } from "../../automation/openKeyIcons";
import { configureTerminal } from "../../automation/panel/terminalCommands";
import { isCloudLogin } from "../../base/flags";
import type { Fields } from "../../base/records";
import { toastShow } from "../../base/toast";
import { gatewayScreenIconSelectSortFouInch } from "../../catalogue/panelIcons";
import { terminalScreens } from "../../catalogue/terminalPanel";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { touchControlScreenFourInch } from "../../translation/SceneText";
import { RoundTextButton } from "../../widgets/controls/RoundTextButton";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";
import { useRequest } from "../../widgets/hooks/useRequest";
import { nameFault, nameRules } from "../../widgets/inputs/nameRules";
import type { ScreenEdit } from "./openFourInchPages";

/** The first picture is that of the home screen, which no other gets. */
const FIRST = 1;

/** Adds a screen, or changes or deletes one. */
export function ScreenAddEditPageFourInch({ navigator, route, panel: opened, screen }: PageProps & ScreenEdit) {
  const panel = useLiveDevice(opened);
  const [typed, setName] = useState(screen?.screen_name ?? "");
  const [icon, setIcon] = useState(Number(screen?.screen_icon_id ?? FIRST));
  const { ask, cover } = useRequest();
  const submit = (configuration: Fields) =>
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => configureTerminal(panel.deviceKey, configuration, () => ok({}), fail),
      done: () => navigator.remove(route),
    });
  const screen_id = Number(screen?.screen_id);
  const save = () => {
    const screen_name = typed.trim();
    const fault = nameFault(nameRules.fourInchScreen, screen_name);
    if (fault) return toastShow(fault);
    const values = { screen_name, screen_icon_id: icon };
    submit(screen ? { cmd: "update_screen", ...values, screen_id } : { cmd: "add_screen", ...values });
  };
  const choosePicture = () =>
    openKeyIcons(navigator, {
      imageArray: gatewayScreenIconSelectSortFouInch.slice(FIRST),
      imageText: touchControlScreenFourInch.slice(FIRST),
      selectedIndex: icon - FIRST,
      callBack: (place) => setIcon(place + FIRST),
    });
  return (
    <SettingsPage title={appText(screen ? "修改屏幕" : "添加屏幕")} navigator={navigator} act={save}>
      <Crest
        picture={gatewayScreenIconSelectSortFouInch[icon] ?? gatewayScreenIconSelectSortFouInch[FIRST]!}
        choosePicture={choosePicture}
        name={typed}
        placeholder={appText("请输入名称")}
        rename={setName}
      />
      {screen && terminalScreens(panel).length > 1 && isCloudLogin() && (
        <RoundTextButton
          title={appText("删除")}
          onPress={() => submit({ cmd: "delete_screen", screen_id })}
          customStyle={{ background: "var(--danger)", marginTop: 20 }}
        />
      )}
      {cover}
    </SettingsPage>
  );
}
