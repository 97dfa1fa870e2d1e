import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { configureTerminal } from "#app/automation/panel/terminalCommands";
import { isCloudLogin } from "#app/base/flags";
import { isReordered } from "#app/base/isReordered";
import { sameId } from "#app/base/sameId";
import { isSevenInch } from "#app/catalogue/kindGroups";
import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import {
  isSceneOrReportKey,
  type TerminalKey,
  terminalKeys,
  terminalScreens,
} from "#app/catalogue/panels/terminalPanel";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { SortableList } from "#app/widgets/lists/SortableList";
import type { KeyOrderInputs } from "./openScreens";
import "./ButtonSortGridPage.css";

interface Group {
  title?: string;
  keys: TerminalKey[];
}

/** Seven-inch terminals show scenes and devices separately, so they are also sorted separately. */
function groupsOf({ panel, screenId }: KeyOrderInputs): Group[] {
  const screen = terminalScreens(panel).find(({ screen_id }) => sameId(screen_id, screenId));
  const keys = screen ? terminalKeys(screen) : [];
  if (!isSevenInch(panel)) return [{ keys }];
  return [
    { title: "情景模式按键", keys: keys.filter(isSceneOrReportKey) },
    { title: "设备按键", keys: keys.filter((key) => !isSceneOrReportKey(key)) },
  ];
}

const keysIn = (groups: readonly Group[]): TerminalKey[] => groups.flatMap(({ keys }) => keys);

/** Sorts the buttons of a screen by dragging. */
export function ButtonSortGridPage({ navigator, panel, screenId }: PageProps & KeyOrderInputs) {
  const [opened] = useState(() => groupsOf({ panel, screenId }));
  const [groups, setGroups] = useState(opened);
  const { sendRequest, ...request } = useRequest();
  const save = () => {
    const button_sort_list = keysIn(groups).map(({ button_id }) => Number(button_id));
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) =>
        configureTerminal(panel.deviceKey, { cmd: "button_sort", screen_id: screenId, button_sort_list }, ok, fail),
      done: () => navigator.pop(),
    });
  };
  const { page } = useEditorPage({ navigator, isChanged: isReordered(keysIn(groups), keysIn(opened)), save, request });
  return (
    <SettingsPage title={appText("按键排序")} className="keysort" {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        {groups.map(
          ({ title, keys }, index) =>
            keys.length > 0 && (
              <section key={index}>
                {title && <h3 className="cap">{appText(title)}</h3>}
                <SortableList
                  items={keys}
                  keyOf={({ button_id }) => String(button_id)}
                  nameOf={({ button_name }) => button_name ?? ""}
                  change={(next) => setGroups(groups.with(index, { ...groups[index]!, keys: next }))}
                  isGrid
                  className="rows keys"
                >
                  {(key) => (
                    <div className="key">
                      <Picture name={terminalKeyPicture(key)} look="plain" />
                      <span className="one">{key.button_name}</span>
                    </div>
                  )}
                </SortableList>
              </section>
            ),
        )}
      </EditableWhenReady>
      <p>{appText("长按拖动排序")}</p>
    </SettingsPage>
  );
}
