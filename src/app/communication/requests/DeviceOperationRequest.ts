import type { DeviceRecord, Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { findPanel } from "#app/model/findPanel";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { recordKey } from "#app/model/recordKey";
import { changeState } from "#app/model/stateInfo";
import {
  CONFIGURATION_LCD,
  CONFIGURATION_MULTIFUNCTION_PANEL,
  CONFIGURATION_TOUCH_CONTROL,
  LOAD_LCD_INFO,
} from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";
import { maybeRecord, recordWith } from "../rest/replyParsers";

/** A command or new configuration for a panel. The fields depend on its kind. */
export interface PanelCommand {
  deviceKey: string;
  configuration: Fields;
  [more: string]: unknown;
}

const panelReply = recordWith({ configuration: maybeRecord });
type PanelReply = ReturnType<typeof panelReply>;

/** Stores a configuration that the cloud returned. Each part that it contains replaces the stored part completely. */
function storeConfiguration(panel: DeviceRecord | undefined, { configuration }: PanelReply): void {
  if (!panel || !configuration) return;
  changeState(panel, (state) => {
    state.configuration = { ...state.configuration, ...configuration };
  });
  notifyRecordChanged(recordKey(panel));
}

const load = endpoint(
  "POST",
  LOAD_LCD_INFO,
  standardHeaders,
  (deviceKey: string) => ({ body: { deviceKey } }),
  panelReply,
);

/** Loads the configuration of a panel, or of a gateway with a screen, into its record. */
export const LoadLCDInfo = (deviceKey: string, ok: Ok, fail: Fail): void =>
  load(
    deviceKey,
    (reply) => {
      storeConfiguration(findPanel(deviceKey), reply);
      ok(reply);
    },
    fail,
  );

/** Changes the screens of an LCD panel. Its configuration must be loaded again afterwards. */
export const EditLCDScreen = endpoint("POST", CONFIGURATION_LCD, standardHeaders, (body: PanelCommand) => ({ body }));

/** Configures a panel, and stores the reply in its record. The configuration of a gateway must be loaded again. */
function configuring(path: string) {
  const send = endpoint("POST", path, standardHeaders, (body: PanelCommand) => ({ body }), panelReply);
  return (command: PanelCommand, ok: Ok, fail: Fail): void =>
    send(
      command,
      (reply) => {
        storeConfiguration(AppData.deviceMap.get(command.deviceKey), reply);
        ok(reply);
      },
      fail,
    );
}

export const configurationLCDInfoFunction = configuring(CONFIGURATION_LCD);
/** For terminals, four-inch screens and panel adapters. */
export const configurationTouchControl = configuring(CONFIGURATION_TOUCH_CONTROL);
/** For multifunction panels and stem nodes. */
export const configurationMultifunctionPanel = configuring(CONFIGURATION_MULTIFUNCTION_PANEL);
