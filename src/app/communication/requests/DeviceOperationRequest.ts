import type { DeviceRecord, Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { panelOf } from "#app/model/panelOf";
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

/** What a panel shall do or be; which fields there are depends on its kind. */
export interface PanelCommand {
  deviceKey: string;
  configuration: Fields;
  [more: string]: unknown;
}

const panelReply = recordWith({ configuration: maybeRecord });
type PanelReply = ReturnType<typeof panelReply>;

/** Each part that the cloud tells of takes the place of the one known, whole. */
function takeConfiguration(panel: DeviceRecord | undefined, { configuration }: PanelReply): void {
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

/** Reads the configuration of a panel, or of a gateway with a screen, into its record. */
export const LoadLCDInfo = (deviceKey: string, ok: Ok, fail: Fail): void =>
  load(
    deviceKey,
    (reply) => {
      takeConfiguration(panelOf(deviceKey), reply);
      ok(reply);
    },
    fail,
  );

/** Screens of an LCD panel; its configuration has to be read again then. */
export const EditLCDScreen = endpoint("POST", CONFIGURATION_LCD, standardHeaders, (body: PanelCommand) => ({ body }));

/** Configures a panel; what the cloud answers goes into its record. Gateways with a screen have to be read again. */
function configuring(path: string) {
  const send = endpoint("POST", path, standardHeaders, (body: PanelCommand) => ({ body }), panelReply);
  return (command: PanelCommand, ok: Ok, fail: Fail): void =>
    send(
      command,
      (reply) => {
        takeConfiguration(AppData.deviceMap.get(command.deviceKey), reply);
        ok(reply);
      },
      fail,
    );
}

export const configurationLCDInfoFunction = configuring(CONFIGURATION_LCD);
/** Terminals, four-inch screens and panel adapters. */
export const configurationTouchControl = configuring(CONFIGURATION_TOUCH_CONTROL);
/** Multifunction panels, and nodes for dry contacts. */
export const configurationMultifunctionPanel = configuring(CONFIGURATION_MULTIFUNCTION_PANEL);
