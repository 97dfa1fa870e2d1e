import type { SpeechBlock } from "#app/base/attachInfo";
import type { Fields, HomeRecord, Id } from "#app/base/records";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { commandTarget, isVirtual } from "./commandTarget";
import type { Uses } from "./Uses";

/**
 * Switches the device from its card or by voice: sends the command that `jsonOnOff` returns. `wrap` converts it to the
 * format that the device needs.
 */
export const createSpeechBlock = <Field extends string>(
  jsonOnOff: (isOn: boolean, channel?: Id) => Partial<Record<Field, unknown>>,
  wrap = (command: Fields): Fields => command,
): SpeechBlock & Uses<Field> => ({
  support: true,
  jsonOnOff,
  onOff(record: HomeRecord, isOn, ok, fail) {
    const { gatewayKey, deviceKey } = commandTarget(record);
    const command = jsonOnOff(isOn, isVirtual(record) ? record.channel : undefined);
    publishWithResult(gatewayKey, deviceKey, "write", wrap(command), ok, fail);
  },
});
