import type { SpeechBlock } from "#app/base/attachInfo";
import type { Fields, HomeRecord, Id } from "#app/base/records";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { commandTarget, isVirtual } from "./commandTarget";

/** Switching by card or voice: writes what `jsonOnOff` gives, wrapped where the device wants it so. */
export const writeSpeech = (
  jsonOnOff: (isOn: boolean, channel?: Id) => Fields,
  wrap = (command: Fields): Fields => command,
): SpeechBlock => ({
  support: true,
  jsonOnOff,
  onOff(record: HomeRecord, isOn, ok, fail) {
    const { gatewayKey, deviceKey } = commandTarget(record);
    const command = jsonOnOff(isOn, isVirtual(record) ? record.channel : undefined);
    publishWithResult(gatewayKey, deviceKey, "write", wrap(command), ok, fail);
  },
});
