import { useState } from "react";
import { configureTerminal } from "#app/automation/panel/terminalCommands";
import { isCloudLogin } from "#app/base/flags";
import { isReordered } from "#app/base/isReordered";
import type { DeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { type TerminalScreen, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { orderedFirst } from "#app/model/orderedFirst";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { SortableList } from "#app/widgets/lists/SortableList";
import { openScreenEditor } from "./openScreens";
import { screenRulesOf } from "./screenRulesOf";
import "./ScreenSettingPage.css";

const keyOf = ({ screen_id }: TerminalScreen): string => String(screen_id);

/** Lists the screens of a terminal, which can be added, edited and sorted. */
export function ScreenSettingPage({ navigator, panel: opened }: PageProps & { panel: DeviceRecord }) {
  const panel = useLiveDevice(opened);
  const { title, maxScreens, homeScreenId, pictures } = screenRulesOf(panel);
  /** Ids in the order set by the user, empty until the first move; `undefined` outside sort mode. */
  const [order, setOrder] = useState<string[]>();
  const { sendRequest, ...request } = useRequest();
  const listed = terminalScreens(panel).filter(({ screen_id }) => !sameId(screen_id, homeScreenId));
  const screens = orderedFirst(listed, order ?? [], keyOf);

  const end = () => setOrder(undefined);
  const save = (done = end) => {
    const screen_sort_list = [...(homeScreenId === undefined ? [] : [homeScreenId]), ...screens.map(keyOf)].map(Number);
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => configureTerminal(panel.deviceKey, { cmd: "screen_sort", screen_sort_list }, ok, fail),
      okToast: appText("屏幕排序成功"),
      done,
    });
  };
  const { page } = useEditorPage({
    navigator,
    isChanged: isReordered(screens, listed),
    save: () => save(() => navigator.pop()),
    request,
  });
  const row = (screen: TerminalScreen) => (
    <CommonCell_PTP
      key={keyOf(screen)}
      cHeight={60}
      leftImage={pictures[Number(screen.screen_icon_id)]}
      title={screen.screen_name ?? ""}
      rightImage={order ? "common_drag" : "common_click_right"}
      clickAction={() => openScreenEditor(navigator, { panel, screen })}
    />
  );
  return (
    <SettingsPage
      title={appText(title)}
      actionText={appText(order ? "完成" : "排序")}
      {...page}
      onAction={order ? () => save() : () => setOrder([])}
      className="terminalscreens"
    >
      {order ? (
        <>
          <SortableList
            items={screens}
            keyOf={keyOf}
            nameOf={({ screen_name }) => screen_name ?? ""}
            change={(items) => setOrder(items.map(keyOf))}
            className="rows"
          >
            {row}
          </SortableList>
          <p>{appText("长按拖动排序")}</p>
        </>
      ) : (
        <>
          <div className="rows">{screens.map(row)}</div>
          {screens.length < maxScreens && isCloudLogin() && (
            <button type="button" className="onemore" onClick={() => openScreenEditor(navigator, { panel })}>
              <Picture name="common_add" />
              <span>{appText("点击添加屏幕")}</span>
            </button>
          )}
        </>
      )}
    </SettingsPage>
  );
}
