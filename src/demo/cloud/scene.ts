import { hasValue } from "#app/base/hasValue";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { hasFields, isId, isOptionalListOf, isOptionalString, optional, type Validator } from "#app/base/validators";
import { type House, newId } from "../house/House";
import { updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { checkHouse, findRoom } from "./find";
import { fieldsIn, idIn, isFavoriteFlag, isNonBlankName, isOneOf, isWholeNumber, listIn, nameIn } from "./requestBody";
import { BAD_REQUEST, NO_SUCH_SCENE } from "./resultCodes";

const isState = isOneOf("enable", "disable");
const seconds: Validator = (value) => typeof value === "number" && value >= 0;

/** Validates a record with the check for its `type`. */
const typed =
  (checks: Record<string, Validator>): Validator =>
  (value) =>
    isRecord(value) && isId(value["type"]) && Object.hasOwn(checks, value["type"]) && checks[value["type"]](value);

const command = hasFields({
  deviceKey: isId,
  function: isRecord,
  cron: isOptionalString,
  time: isOptionalListOf(isOptionalString),
});
const isAction = typed({
  controlDevice: command,
  controlMqttDevice: command,
  controlInfrared: command,
  defence: hasFields({ defenceId: isId, defenceState: isState }),
  smartScene: hasFields({ sceneId: isId }),
});
const isStep = hasFields({ sort: optional(isWholeNumber), delay: optional(seconds) });

/** Second, minute, hour, day, month and day of the week, and the year if it runs only once. */
const isCron: Validator = (value) => typeof value === "string" && /^\d+ \d+ \d+ \S+ \S+ \S+( \d{4})?$/.test(value);
const isTrigger = typed({
  click: isRecord,
  timing: hasFields({ time: isCron, status: optional(isOneOf("start", "stop")) }),
});
const isCondition: Validator = (value) => isRecord(value) && (value["type"] !== "timing" || isCron(value["time"]));
const isGroup = hasFields({ category: isNonBlankName, expression: isOptionalListOf(isCondition) });

const fields = { alias: isNonBlankName, state: isState, sendType: isId, type: isId };
const sceneFields = {
  ...fields,
  imageId: isWholeNumber,
  commonFlag: isFavoriteFlag,
  triggerList: isOptionalListOf(isTrigger),
};
const linkageFields = {
  ...fields,
  mode: isOneOf("0", "1"),
  triggerListV2: hasFields({ relationship: isNonBlankName, expression: isOptionalListOf(isGroup) }),
  dateCondition: hasFields({ cron: isOptionalString, time: isOptionalListOf(isNonBlankName) }),
};

/** The differences between scenes and linkages: flag, optional fields, and the required field with the triggers. */
interface RecordKind {
  flag: 0 | 1;
  checks: Record<string, Validator>;
  start: string;
}
const scenes: RecordKind = { flag: 0, checks: sceneFields, start: "triggerList" };
const linkages: RecordKind = { flag: 1, checks: linkageFields, start: "triggerListV2" };

function find({ scenes: all }: House, sceneId: string): Fields {
  const scene = all.get(sceneId);
  if (!scene) throw new RequestRejection(NO_SUCH_SCENE);
  return scene;
}

/** Returns a record's content from a request. Its actions may refer to something that another phone has deleted. */
function contentOf(house: House, { flag, checks, start }: RecordKind, body: Fields): Fields {
  checkHouse(house, body);
  nameIn(body, "alias");
  if (!sameId(idIn(body, "flag"), flag) || !body[start]) throw new RequestRejection(BAD_REQUEST);
  const actionList = listIn(body, "actionList", (action) => isStep(action) && isAction(action));
  const { roomId } = body;
  const isInRoom = flag === 0 && hasValue(roomId);
  return {
    houseId: house.record.houseId,
    ...(isInRoom && { roomId: findRoom(house, idIn(body, "roomId")).roomId }),
    flag,
    ...fieldsIn(body, checks),
    actionList,
  };
}

/** Replaces the whole record, so fields that the new one lacks are deleted. */
function save({ home }: CloudCall, cmd: string, scene: Fields): unknown {
  home.house.scenes = new Map(home.house.scenes).set(String(scene["sceneId"]), scene);
  updateSortOrders(home.house);
  home.sendNotice(cmd, scene);
  return {};
}

const add = (kind: RecordKind) => (call: CloudCall) => {
  const { house } = call.home;
  const content = contentOf(house, kind, call.body);
  return save(call, "addScene", { sceneId: newId(house), state: "enable", ...content });
};

const update = (kind: RecordKind) => (call: CloudCall) => {
  const { house } = call.home;
  const { sceneId, flag, state } = find(house, idIn(call.body, "sceneId"));
  if (!sameId(flag, kind.flag)) throw new RequestRejection(NO_SUCH_SCENE);
  return save(call, "updateScene", { sceneId, state, ...contentOf(house, kind, call.body) });
};

function remove({ home, body }: CloudCall): unknown {
  const scene = find(home.house, idIn(body, "sceneId"));
  home.house.scenes = new Map([...home.house.scenes].filter(([, other]) => other !== scene));
  updateSortOrders(home.house);
  home.sendNotice("delScene", scene);
  return {};
}

/** Both requests accept every linkage, because the app may have converted an old one to the new format. */
function switchAll({ home, body }: CloudCall): unknown {
  const entries = listIn(body, "sceneMap", hasFields({ sceneId: isId, sceneState: isState }));
  const switched = entries.map(({ sceneId, sceneState }) => ({ scene: find(home.house, String(sceneId)), sceneState }));
  for (const { scene, sceneState } of switched)
    home.sendNotice("updateScene", Object.assign(scene, { state: sceneState }));
  return {};
}

function start({ home, body }: CloudCall): unknown {
  checkHouse(home.house, body);
  home.run(find(home.house, idIn(body, "sceneId")));
  return {};
}

export const sceneRequests: CloudRequest[] = [
  { name: "START_SCENE", method: "PUT", path: "/authsec/user/smartscene/onclick", handle: start },
  { name: "ADD_SCENE", method: "POST", path: "/authsec/user/smartscene/add", handle: add(scenes) },
  { name: "UPDATE_SCENE", method: "PUT", path: "/authsec/user/smartscene/update", handle: update(scenes) },
  { name: "ADD_DEVICELINKAGE", method: "POST", path: "/authsec/user/smartscene/v2/add", handle: add(linkages) },
  { name: "UPDATE_DEVICELINKAGE", method: "PUT", path: "/authsec/user/smartscene/v2/update", handle: update(linkages) },
  { name: "DELETE_SCENE", method: "PUT", path: "/authsec/user/smartscene/delete", handle: remove },
  {
    name: "UPDATE_DEVICELINK_STATE",
    method: "PUT",
    path: "/authsec/user/smartscene/updateState",
    handle: switchAll,
  },
  {
    name: "UPDATE_DEVICELINK_STATE_NEW",
    method: "PUT",
    path: "/authsec/user/smartscene/v2/updateState",
    handle: switchAll,
  },
];
