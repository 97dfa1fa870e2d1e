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

/** Returns how the firmware of a device is upgraded. */
export function upgradeKind(sn?: Id) {
  const typeCode = typeCodeOf(sn);
  return {
    typeCode,
    /** Upgraded together with all devices of the same master. */
    isSingleWire: has([threeKeys, twoKeys, oneKey], typeCode),
    /** The request contains the new version. For all other devices it contains the current one. */
    sendsNewVersion: has([socket10A, socket16A, smokeAlarm, gasAlarm, infrared], typeCode),
  };
}
