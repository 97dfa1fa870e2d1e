import type { DeviceRecord, Fields } from "#app/base/records";
import { terminalKeys, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { isRefusal } from "#app/communication/rest/failureText";
import { AppData } from "#app/model/AppData";
import { configureTerminal } from "./terminalCommands";

/** What can be added, by the command for it. */
const sorts = new Map<unknown, { kind: "screen" | "button"; all(panel: DeviceRecord): Fields[] }>([
  ["add_screen", { kind: "screen", all: terminalScreens }],
  ["add_button", { kind: "button", all: (panel) => terminalScreens(panel).flatMap(terminalKeys) }],
]);

/** Keys may be numbered anew on each screen. */
const placeOf = ({ screen_id, button_screen_id, button_id }: Fields): string =>
  `${screen_id ?? button_screen_id} ${button_id}`;

/**
 * Configures terminals for one page. When no answer has come, what the page adds may be there all the same: the next try
 * looks for it first, and changes it instead of adding another one.
 */
export function addingOnce(): typeof configureTerminal {
  /** What was there before the first of these tries, and the names that they gave. */
  let lost: { before: string[]; names: unknown[] } | undefined;

  return (deviceKey, configuration, ok, fail) => {
    const sort = sorts.get(configuration["cmd"]);
    if (!sort) return configureTerminal(deviceKey, configuration, ok, fail);
    const [id, name] = [`${sort.kind}_id`, `${sort.kind}_name`];
    const there = (): Fields[] => {
      const panel = AppData.gatewayMap.get(deviceKey) ?? AppData.deviceMap.get(deviceKey);
      return panel ? sort.all(panel) : [];
    };
    const { before, names } = lost ?? { before: there().map(placeOf), names: [] };
    const send = (command: Fields) =>
      configureTerminal(deviceKey, command, ok, (failure) => {
        if (!isRefusal(failure)) lost = { before, names: [...names, configuration[name]] };
        fail(failure);
      });
    if (!lost) return send(configuration);
    const find = () => {
      const own = there().find((item) => !before.includes(placeOf(item)) && names.includes(item[name]));
      send(own ? { ...configuration, cmd: `update_${sort.kind}`, [id]: Number(own[id]) } : configuration);
    };
    LoadLCDInfo(deviceKey, find, fail);
  };
}
