import { parseRecord } from "#app/base/parseJson";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { isOneOf, listIn } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";

/** Settings that the cloud stores for a user, each as a JSON string. */
const isName = isOneOf("pushSound", "pushPhone");

/** Leaves out settings that were never saved. */
function read({ home, body }: CloudCall): unknown {
  const names = listIn<string>(body, "nameList", isName);
  return Object.fromEntries(
    names.flatMap((name) => (home.userConfig.has(name) ? [[name, home.userConfig.get(name)]] : [])),
  );
}

function change({ home, body: { name, value } }: CloudCall): unknown {
  if (!isName(name) || !parseRecord(value)) throw new RequestRejection(BAD_REQUEST);
  home.userConfig.set(name, value);
  return {};
}

/** Returns the sound of push notifications. Silence has a name, too. */
export function pushSoundName(userConfig: ReadonlyMap<string, string>): string {
  const { disableSound, defence = "default" } = parseRecord(userConfig.get("pushSound")) ?? {};
  return disableSound === true ? "disableSound" : String(defence);
}

export const userConfigRequests: CloudRequest[] = [
  { name: "GET_USERCONFIG", method: "POST", path: "/authsec/user/config/list", handle: read },
  { name: "CHANGE_PUHSOUND", method: "POST", path: "/authsec/user/config/update", handle: change },
];
