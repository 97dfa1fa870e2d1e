import { debug } from "#app/base/debug";
import { emit } from "#app/base/events";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { hasFields, isId, isOptionalListOf, isOptionalRecord, isValidZone, type Validator } from "#app/base/validators";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { isError, messageSync } from "../sync/messageSync";
import { adderTo, removerFrom, setDefenceState } from "../sync/notices/updateMaps";
import type { GatewayFrame } from "./frames";

interface FrameHandler {
  needs: Validator;
  change(frame: Fields): void;
}

const isZoneState = hasFields({ defenceId: isId, defenceState: isId });

/** Stores a zone's state, and marks it as known: the cached states of other zones may be stale. */
function setZone(defenceId: Id, state: Id): void {
  setDefenceState(defenceId, state);
  session.knownZones = [...new Set(session.knownZones).add(String(defenceId))];
}

function setZones(list: unknown): void {
  for (const entry of recordsIn(list)) {
    if (isZoneState(entry)) setZone(entry["defenceId"], entry["defenceState"]);
  }
}

/** Remembers whose state is known. That of a device that has gone offline may change without a report. */
function trackKnownDevices({ deviceKey, function: state, offline }: Fields): void {
  const known = new Set(session.knownDevices);
  if (offline) known.delete(String(deviceKey));
  else if (state) known.add(String(deviceKey));
  session.knownDevices = [...known];
}

/** Changes the zones of a scene that has succeeded, because the gateway doesn't report them separately. */
function finishScene({ sno, data }: Fields): void {
  const scenes = [...AppData.sceneMap.values()].filter(({ sceneId }) => sameId(sceneId, data?.["sceneId"]));
  const errorCode = data?.["errorCode"];
  const actions = scenes.flatMap(({ actionList }) => recordsIn(actionList));
  if (!isError(errorCode)) setZones(actions.filter(({ type }) => type === "defence"));
  emit("defence");
  emit("deviceState", { data: JSON.stringify({ sno, errorCode }) });
}

const zone = hasFields({ data: isValidZone });

/** Frames that change zones. These changes aren't cached, because the cache is a copy of the cloud's data. */
const ZONE_FRAMES = new Map<unknown, FrameHandler>(
  Object.entries({
    updateDefence: {
      needs: hasFields({ data: hasFields({ defenceId: isId, state: isId }) }),
      change: ({ data: { defenceId, state } }) => setZone(defenceId, state),
    },
    addDefence: {
      needs: zone,
      change(frame) {
        adderTo("defenceMap")(frame);
        setZone(frame["data"]["defenceId"], frame["data"]["state"]);
      },
    },
    delDefence: { needs: zone, change: removerFrom("defenceMap") },
    updateDefenceListState: {
      needs: hasFields({ defenceList: isOptionalListOf(isZoneState) }),
      change: ({ defenceList }) => setZones(defenceList),
    },
  } satisfies Record<string, FrameHandler>),
);

/** Frames with data that the phone already has from the cloud. */
const IGNORED = new Set<unknown>([
  "getAllDevice",
  "getAllDefence",
  "getAllScene",
  "delScene",
  "addScene",
  "updateScene",
]);

/** Handles a frame of the connected gateway. Reports about devices are handled like messages of the broker. */
export function handleFrame({ topic, payload }: GatewayFrame): void {
  const frame = parseRecord(payload);
  if (!frame) {
    debug("not from a gateway:", topic);
    return;
  }
  const { cmd, errorCode } = frame;
  // After an error, the command that waits for this reply fails with a timeout.
  if (isError(errorCode) || IGNORED.has(cmd)) return;
  const message = { topic, data: payload };
  const handler = ZONE_FRAMES.get(cmd);
  if (cmd === "clickScene" && isOptionalRecord(frame["data"])) {
    finishScene(frame);
  } else if (!handler) {
    trackKnownDevices(frame);
    messageSync(message);
  } else if (handler.needs(frame)) {
    handler.change(frame);
    emit("defence", message);
  } else {
    debug("frame dropped", topic);
  }
}
