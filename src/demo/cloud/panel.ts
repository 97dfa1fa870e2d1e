import { isRecord } from "#app/base/parseJson";
import {
  CONFIGURATION_LCD,
  CONFIGURATION_MULTIFUNCTION_PANEL,
  CONFIGURATION_TOUCH_CONTROL,
  LOAD_LCD_INFO,
} from "#app/communication/rest/AppUrl";
import type { SetUpRequest } from "../devices/DeviceKind";
import { kindOf } from "../devices/deviceKinds";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice } from "./find";
import { idIn } from "./requestBody";
import { BAD_REQUEST, GATEWAY_FAILED } from "./resultCodes";

const load = ({ home, body }: CloudCall) => ({
  configuration: findDevice(home.house, idIn(body, "deviceKey")).state.configuration,
});

/** Configures a panel through its gateway. Returns each changed part of the configuration as a whole. */
const settingUp = (name: SetUpRequest, path: string): CloudRequest => ({
  name,
  method: "POST",
  path,
  handle({ home, body }) {
    const device = findDevice(home.house, idIn(body, "deviceKey"));
    const { silent, errorCode } = home.faultsOf(device.record.deviceKey);
    if (!home.isReachable(device) || silent || errorCode) throw new RequestRejection(GATEWAY_FAILED);
    const { setUp } = kindOf(device.record.sn) ?? {};
    const command: unknown = body["configuration"];
    const { configuration: stored } = device.state;
    const changes = setUp?.request === name && isRecord(command) ? setUp.change(stored, command) : undefined;
    if (!changes) throw new RequestRejection(BAD_REQUEST);
    Object.assign(stored, changes);
    return { configuration: changes };
  },
});

export const panelRequests: CloudRequest[] = [
  { name: "LOAD_LCD_INFO", method: "POST", path: LOAD_LCD_INFO, handle: load },
  settingUp("CONFIGURATION_LCD", CONFIGURATION_LCD),
  settingUp("CONFIGURATION_MULTIFUNCTION_PANEL", CONFIGURATION_MULTIFUNCTION_PANEL),
  settingUp("CONFIGURATION_TOUCH_CONTROL", CONFIGURATION_TOUCH_CONTROL),
];
