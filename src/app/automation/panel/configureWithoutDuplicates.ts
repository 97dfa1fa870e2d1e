import type { DeviceRecord, Fields } from "#app/base/records";
import { terminalKeys, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { panelOf } from "#app/model/panelOf";
import { UnconfirmedAdds } from "../UnconfirmedAdds";
import { configureTerminal } from "./terminalCommands";

/** The types of items that can be added, by the command that adds them. `all` returns the existing items. */
const sorts = new Map<unknown, { kind: "screen" | "button"; all(panel: DeviceRecord): Fields[] }>([
  ["add_screen", { kind: "screen", all: terminalScreens }],
  ["add_button", { kind: "button", all: (panel) => terminalScreens(panel).flatMap(terminalKeys) }],
]);

/** Returns a unique key for a screen or button. Buttons on different screens can have the same id. */
const placeOf = ({ screen_id, button_screen_id, button_id }: Fields): string =>
  `${screen_id ?? button_screen_id} ${button_id}`;

/**
 * Returns a function that configures terminals, for a page that adds one screen or button. After a lost reply the item
 * may exist already: the next try looks for it, and updates it instead of adding a duplicate.
 */
export function configureWithoutDuplicates(): typeof configureTerminal {
  let tries: UnconfirmedAdds<Fields, unknown> | undefined;

  return (deviceKey, configuration, ok, fail) => {
    const sort = sorts.get(configuration["cmd"]);
    if (!sort) return configureTerminal(deviceKey, configuration, ok, fail);
    const [id, name] = [`${sort.kind}_id`, `${sort.kind}_name`];
    const there = (): Fields[] => {
      const panel = panelOf(deviceKey);
      return panel ? sort.all(panel) : [];
    };
    tries ??= new UnconfirmedAdds(
      () => there().map((item) => [placeOf(item), item]),
      (item, sent) => item[name] === sent,
    );
    const known = tries;
    const send = (command: Fields) => configureTerminal(deviceKey, command, ok, known.begin(configuration[name], fail));
    if (known.last === undefined) return send(configuration);
    const find = () => {
      const own = known.outcome();
      send(own ? { ...configuration, cmd: `update_${sort.kind}`, [id]: Number(own[id]) } : configuration);
    };
    LoadLCDInfo(deviceKey, find, fail);
  };
}
