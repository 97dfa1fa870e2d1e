import type { HomeRecord, SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { updateGrammar } from "#app/platform/KRVSpeechUtil";

/**
 * Removes ASCII spaces and symbols from a name, to compare it with what the user has said. The cloud may send `null` instead
 * of omitting a name.
 */
export const _getLegalName = (name?: string | null): string => (name ?? "").replace(/[^A-Za-z0-9\u0080-\uffff]/g, "");

const CAN_BE_SPOKEN = /^[A-Za-z0-9\u4e00-\u9fa5]+$/;

const spoken = (names: (string | undefined)[]): string[] =>
  names.map((name) => _getLegalName(name)).filter((name) => CAN_BE_SPOKEN.test(name));

/** Returns the devices and virtual devices that can be controlled by voice. */
export const speechDevices = (): HomeRecord[] =>
  [...AppData.deviceMap.values(), ...AppData.vDeviceMap.values()].filter(
    (record) => record.attachInfo?.speech?.support,
  );

/** Returns all scenes except the linkages. */
export const speechScenes = (): SceneRecord[] =>
  [...AppData.sceneMap.values()].filter(({ flag }) => Number(flag) !== 1);

/** Passes the names in the home to the speech recognizer. */
export function setWords(): void {
  const aliases = (records: { alias?: string }[]) => spoken(records.map(({ alias }) => alias));
  updateGrammar(
    aliases(speechScenes()),
    aliases(speechDevices()),
    aliases([...AppData.defenceMap.values()]),
    spoken(Array.from(AppData.roomMap.values(), ({ roomName }) => roomName)),
  );
}
