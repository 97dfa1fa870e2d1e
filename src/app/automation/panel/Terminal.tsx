import type { ReactNode } from "react";
import type { DeviceRecord } from "#app/base/records";
import { touchControlScreenIconNoSelect, touchControlScreenIconSelect } from "#app/catalogue/panels/panelIcons";
import { terminalCapacity } from "#app/catalogue/panels/terminalCapacity";
import {
  isSceneOrReportKey,
  type TerminalKey,
  type TerminalScreen,
  terminalKeys,
  terminalScreens,
} from "#app/catalogue/panels/terminalPanel";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { KeyTile, type KeyTouch } from "./KeyTile";
import type { ShownScreen } from "./useShownScreen";
import "./Terminal.css";

type Section = "scene" | "device";

interface TerminalProps extends ShownScreen {
  panel: DeviceRecord;
  touch(key: TerminalKey, screen: TerminalScreen): KeyTouch;
  /** Adds a button to one of the two sections. Shown only while there is space for another button. */
  add?(section: Section, screen: TerminalScreen): void;
  /** Rendered after the last screen. */
  more?: ReactNode;
  /** Rendered instead of the buttons while there is no screen. */
  none?: ReactNode;
}

/** A seven-inch terminal: its screens in a column, and the buttons of the current one. */
export function Terminal({ panel, screen, choose, touch, add, more, none }: TerminalProps) {
  const screens = terminalScreens(panel);
  const keys = screen ? terminalKeys(screen) : [];
  const scenes = keys.filter(isSceneOrReportKey);
  const devices = keys.filter((key) => !isSceneOrReportKey(key));
  const capacity = terminalCapacity(scenes.length, devices.length);
  const section = (kind: Section, title: string, sectionKeys: TerminalKey[]) => {
    if (!screen || (sectionKeys.length === 0 && !capacity[kind])) return null;
    return (
      <section>
        <h3>{title}</h3>
        <div className="keytiles">
          {sectionKeys.map((key) => (
            <KeyTile key={key.button_id} button={key} look="plain" {...touch(key, screen)} />
          ))}
          {add && capacity[kind] && (
            <button type="button" className="plus" aria-label={appText("添加按键")} onClick={() => add(kind, screen)}>
              <Picture name="common_add" />
            </button>
          )}
        </div>
        {add && !capacity[kind] && <p>{appText("按键已满")}</p>}
      </section>
    );
  };
  return (
    <div className="terminal">
      <nav className="screens">
        {screens.map(({ screen_id, screen_name, screen_icon_id }) => {
          const isShown = screen_id === screen?.screen_id;
          const pictures = isShown ? touchControlScreenIconSelect : touchControlScreenIconNoSelect;
          const picture = pictures[Number(screen_icon_id)];
          return (
            <button
              type="button"
              key={screen_id}
              className={isShown ? "sel" : ""}
              aria-pressed={isShown}
              onClick={() => choose(screen_id)}
            >
              {picture && <Picture name={picture} />}
              <span className="one">{screen_name}</span>
            </button>
          );
        })}
        {more}
      </nav>
      <div>
        {section("scene", textInContext("editor", "情景模式"), scenes)}
        {section("device", appText("设备"), devices)}
        {!screen && none}
      </div>
    </div>
  );
}
