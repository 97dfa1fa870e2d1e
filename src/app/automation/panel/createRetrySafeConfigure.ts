import type { DeviceRecord, Fields } from "#app/base/records";
import { terminalKeys, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { findPanel } from "#app/model/findPanel";
import { UnconfirmedAdds } from "../UnconfirmedAdds";
import { configureTerminal } from "./terminalCommands";

/** The types of items that can be added, by the command that adds them. `all` returns the existing items. */
const itemTypes = new Map<unknown, { kind: "screen" | "button"; all(panel: DeviceRecord): Fields[] }>([
  ["add_screen", { kind: "screen", all: terminalScreens }],
  ["add_button", { kind: "button", all: (panel) => terminalScreens(panel).flatMap(terminalKeys) }],
]);

/**
 * Returns a function that configures terminals, for a page that adds one screen or button. After a lost reply the item
 * may exist already: the next try looks for it, and updates it instead of adding a duplicate.
 */
export function createRetrySafeConfigure(): typeof configureTerminal {
  let tries: UnconfirmedAdds<Fields, unknown> | undefined;

  return (deviceKey, configuration, ok, fail) => {
    const itemType = itemTypes.get(configuration["cmd"]);
    if (!itemType) return configureTerminal(deviceKey, configuration, ok, fail);
    const [id, name] = [`${itemType.kind}_id`, `${itemType.kind}_name`];
    const existing = (): Fields[] => {
      const panel = findPanel(deviceKey);
      return panel ? itemType.all(panel) : [];
    };
    tries ??= new UnconfirmedAdds(
      () => existing().map((item) => [String(item[id]), item]),
      (item, sent) => item[name] === sent,
    );
    const unconfirmed = tries;
    const send = (command: Fields) =>
      configureTerminal(deviceKey, command, ok, unconfirmed.begin(configuration[name], fail));
    if (unconfirmed.last === undefined) return send(configuration);
    const find = () => {
      const added = unconfirmed.outcome();
      send(added ? { ...configuration, cmd: `update_${itemType.kind}`, [id]: Number(added[id]) } : configuration);
    };
    LoadLCDInfo(deviceKey, find, fail);
  };
}
