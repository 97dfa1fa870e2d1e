import { useState } from "react";
import { Editable } from "../../automation/Editable";
import { configureTerminal } from "../../automation/panel/terminalCommands";
import { isCloudLogin } from "../../base/flags";
import { sameId } from "../../base/sameId";
import { isSevenInch } from "../../catalogue/kindGroups";
import { terminalKeyPicture } from "../../catalogue/terminalKeyPicture";
import { runsOrReports, type TerminalKey, terminalKeys, terminalScreens } from "../../catalogue/terminalPanel";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useRequest } from "../../widgets/hooks/useRequest";
import { DragOrder } from "../../widgets/lists/DragOrder";
import type { KeyOrder } from "./openScreens";
import "./ButtonSortGridPage.css";

interface Group {
  title?: string;
  keys: TerminalKey[];
}

/** Seven-inch terminals show scenes and devices apart, so they are sorted apart. */
function groupsOf({ panel, screenId }: KeyOrder): Group[] {
  const screen = terminalScreens(panel).find(({ screen_id }) => sameId(screen_id, screenId));
  const keys = screen ? terminalKeys(screen) : [];
  if (!isSevenInch(panel)) return [{ keys }];
  return [
    { title: "情景模式按键", keys: keys.filter(runsOrReports) },
    { title: "设备按键", keys: keys.filter((key) => !runsOrReports(key)) },
  ];
}

/** The keys of a screen, to be dragged into order. */
export function ButtonSortGridPage({ navigator, route, panel, screenId }: PageProps & KeyOrder) {
  const [groups, setGroups] = useState(() => groupsOf({ panel, screenId }));
  const { ask, cover } = useRequest();
  const save = () => {
    const button_sort_list = groups.flatMap(({ keys }) => keys.map(({ button_id }) => Number(button_id)));
    ask({
      title: appText("正在保存"),
      send: (ok, fail) =>
        configureTerminal(panel.deviceKey, { cmd: "button_sort", screen_id: screenId, button_sort_list }, ok, fail),
      done: () => navigator.remove(route),
    });
  };
  return (
    <SettingsPage title={appText("按键排序")} navigator={navigator} act={save} className="keysort">
      <Editable isReady={isCloudLogin()}>
        {groups.map(
          ({ title, keys }, place) =>
            keys.length > 0 && (
              <section key={place}>
                {title && <h3 className="cap">{appText(title)}</h3>}
                <DragOrder
                  items={keys}
                  keyOf={({ button_id }) => String(button_id)}
                  nameOf={({ button_name }) => button_name ?? ""}
                  change={(next) => setGroups(groups.with(place, { ...groups[place]!, keys: next }))}
                  isGrid
                  className="rows keys"
                >
                  {(key) => (
                    <div className="key">
                      <Picture name={terminalKeyPicture(key)} look="plain" />
                      <span className="one">{key.button_name}</span>
                    </div>
                  )}
                </DragOrder>
              </section>
            ),
        )}
      </Editable>
      <p>{appText("长按拖动排序")}</p>
      {cover}
    </SettingsPage>
  );
}
