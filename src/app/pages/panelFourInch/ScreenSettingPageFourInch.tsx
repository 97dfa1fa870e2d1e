import { useState } from "react";
import { configureTerminal } from "../../automation/panel/terminalCommands";
import type { DeviceRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { HOME_SCREEN } from "../../catalogue/fourInch";
import { gatewayScreenIconSelectSortFouInch } from "../../catalogue/panelIcons";
import { type TerminalScreen, terminalScreens } from "../../catalogue/terminalPanel";
import { orderedFirst } from "../../model/orderedFirst";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";
import { useRequest } from "../../widgets/hooks/useRequest";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { DragOrder } from "../../widgets/lists/DragOrder";
import { openScreenEditor } from "./openFourInchPages";
import "./panelFourInch.css";

/** Beside the home screen. */
const MOST_SCREENS = 4;

const keyOf = ({ screen_id }: TerminalScreen): string => String(screen_id);

/** The screens beside the home screen, to be added, changed and brought into order. */
export function ScreenSettingPageFourInch({ navigator, panel: opened }: PageProps & { panel: DeviceRecord }) {
  const panel = useLiveDevice(opened);
  /** The ids as the user arranges them; absent outside sort mode. */
  const [order, setOrder] = useState<string[]>();
  const { ask, cover } = useRequest();
  const screens = orderedFirst(
    terminalScreens(panel).filter(({ screen_id }) => !sameId(screen_id, HOME_SCREEN)),
    order ?? [],
    keyOf,
  );
  const end = () => setOrder(undefined);
  const save = () =>
    ask({
      title: appText("正在保存"),
      send: (ok, fail) =>
        configureTerminal(
          panel.deviceKey,
          { cmd: "screen_sort", screen_sort_list: [HOME_SCREEN, ...screens.map(({ screen_id }) => Number(screen_id))] },
          () => ok({}),
          fail,
        ),
      okToast: appText("屏幕排序成功"),
      done: end,
      failed: end,
    });
  const row = (screen: TerminalScreen) => (
    <CommonCell_PTP
      key={keyOf(screen)}
      cHeight={60}
      leftImage={gatewayScreenIconSelectSortFouInch[Number(screen.screen_icon_id)]}
      title={screen.screen_name}
      rightImage={order ? "common_drag" : "common_click_right"}
      clickAction={() => openScreenEditor(navigator, { panel, screen })}
    />
  );
  return (
    <SettingsPage
      title={appText("屏幕")}
      navigator={navigator}
      word={appText(order ? "完成" : "排序")}
      act={order ? save : () => setOrder(screens.map(keyOf))}
      className="fourscreens"
    >
      {order ? (
        <>
          <DragOrder
            items={screens}
            keyOf={keyOf}
            nameOf={({ screen_name }) => screen_name ?? ""}
            change={(items) => setOrder(items.map(keyOf))}
            className="rows"
          >
            {row}
          </DragOrder>
          <p className="hint">{appText("长按拖动排序")}</p>
        </>
      ) : (
        <>
          <div className="rows">{screens.map(row)}</div>
          {screens.length < MOST_SCREENS && (
            <button type="button" className="onemore" onClick={() => openScreenEditor(navigator, { panel })}>
              <Picture name="common_add" />
              <span>{appText("点击添加屏幕")}</span>
            </button>
          )}
        </>
      )}
      {cover}
    </SettingsPage>
  );
}
