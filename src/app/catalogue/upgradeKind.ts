import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import type { Id } from "#app/base/records";

const {
  ThreePressKeySingleFireWireTouchSwitchTypeCodeArray: threeKeys,
  TwoPressKeySingleFireWireTouchSwitchTypeCodeArray: twoKeys,
  onePressKeySingleFireWireTouchSwitchTypeCodeArray: oneKey,
  WiFiSocket10ATypeCodeArray: socket10A,
  WiFiSocket16ATypeCodeArray: socket16A,
  smokeAlarmTypeCodeArray: smokeAlarm,
  GasAlarmTypeCodeArray: gasAlarm,
  infraredWifiArray: infrared,
} = appDeviceSn;

const has = (kinds: ReadonlySet<string>[], code: string): boolean => kinds.some((codes) => codes.has(code));

/** How a device gets its newer program. */
export function upgradeKind(sn?: Id) {
  const typeCode = typeCodeOf(sn);
  return {
    typeCode,
    /** Together with all that hang under the same device. */
    isSingleWire: has([threeKeys, twoKeys, oneKey], typeCode),
    /** It is told the version that it shall get; all others, the one that they have. */
    isToldNext: has([socket10A, socket16A, smokeAlarm, gasAlarm, infrared], typeCode),
  };
}
