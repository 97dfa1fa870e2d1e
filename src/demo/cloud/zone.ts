import { isRecord } from "#app/base/parseJson";
import type { DefenceRecord, Fields } from "#app/base/records";
import { hasFields, isId, isOptionalListOf, type Validator } from "#app/base/validators";
import { isNormalZone } from "#app/model/zones";
import { type House, newId } from "../house/House";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { checkHouse } from "./find";
import { fieldsIn, idIn, isNonBlankName, isOneOf, isWholeNumber, listIn, nameIn } from "./requestBody";
import { BAD_REQUEST, NO_SUCH_ZONE } from "./resultCodes";

const isState = isOneOf("enable", "disable");
const seconds: Validator = (value) => isWholeNumber(value) && Number(value) >= 0;
const isEntry = hasFields({ deviceKey: isId, function: isRecord });

const fields = {
  defenceType: isWholeNumber,
  defaultDefence: isOneOf("0", "1"),
  defenceCode: isWholeNumber,
  alias: isNonBlankName,
  state: isState,
  alarmList: isOptionalListOf(isEntry),
  releaseList: isOptionalListOf(isEntry),
  delayTime: seconds,
  alarmDelayTime: seconds,
};

function find({ zones }: House, defenceId: string): DefenceRecord {
  const zone = zones.get(defenceId);
  if (!zone) throw new RequestRejection(NO_SUCH_ZONE);
  return zone;
}

/** Returns the content of a zone from a request. 24-hour zones are always armed. */
function contentOf(house: House, body: Fields): Fields {
  checkHouse(house, body);
  nameIn(body, "alias");
  const sensorList = listIn(body, "sensorList", isEntry);
  if (sensorList.length === 0) throw new RequestRejection(BAD_REQUEST);
  const content: Fields = { houseId: house.record.houseId, state: "enable", ...fieldsIn(body, fields), sensorList };
  return isNormalZone(content) ? content : { ...content, state: "enable" };
}

function add({ home, body }: CloudCall): unknown {
  const content = contentOf(home.house, body);
  const zone: DefenceRecord = { ...content, defenceId: newId(home.house) };
  home.house.zones.set(String(zone.defenceId), zone);
  if (zone.state === "enable") home.alarmSystem.arm(zone);
  home.sendNotice("addDefence", zone);
  return {};
}

/** An armed zone continues to watch its sensors while it is changed. */
function update({ home, body }: CloudCall): unknown {
  const old = find(home.house, idIn(body, "defenceId"));
  const { state, ...content } = contentOf(home.house, { state: old.state, ...body });
  const zone: DefenceRecord = { ...content, state: old.state, defenceId: old.defenceId };
  home.house.zones.set(String(old.defenceId), zone);
  home.alarmSystem.setZoneState(zone, state);
  home.sendNotice("updateDefence", zone);
  return {};
}

function remove({ home, body }: CloudCall): unknown {
  const zone = find(home.house, idIn(body, "defenceId"));
  home.house.zones.delete(String(zone.defenceId));
  home.alarmSystem.disarm(zone);
  home.sendNotice("delDefence", zone);
  return {};
}

/** Changes all zones or none: otherwise the user could believe that all are disarmed. */
function turnAll({ home, body }: CloudCall): unknown {
  const defenceList = listIn(body, "defenceList", hasFields({ defenceId: isId, defenceState: isState }));
  const changes = defenceList.map(({ defenceId, defenceState }) => ({
    zone: find(home.house, String(defenceId)),
    defenceState,
  }));
  if (changes.some(({ zone, defenceState }) => defenceState === "disable" && !isNormalZone(zone)))
    throw new RequestRejection(BAD_REQUEST);
  for (const { zone, defenceState } of changes) home.alarmSystem.setZoneState(zone, defenceState);
  home.sendNotice("updateDefenceListState", undefined, { defenceList });
  return {};
}

export const zoneRequests: CloudRequest[] = [
  { name: "ADD_DEFENCE", method: "PUT", path: "/authsec/user/defence/add", handle: add },
  { name: "UPDATE_DEFENCE", method: "PUT", path: "/authsec/user/defence/update", handle: update },
  { name: "DELETE_DEFENCE", method: "PUT", path: "/authsec/user/defence/delete", handle: remove },
  { name: "UPDATE_DEFENCE_STATE", method: "PUT", path: "/authsec/user/defence/updateState", handle: turnAll },
];
