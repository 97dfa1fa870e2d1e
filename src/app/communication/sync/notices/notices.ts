import { emit } from "#app/base/events";
import type { Fields, TopicMessage } from "#app/base/records";
import {
  hasFields,
  isId,
  isOptionalListOf,
  isOptionalString,
  isValidChannel,
  isValidDevice,
  isValidMeter,
  isValidRoom,
  isValidScene,
  isValidVdevice,
  isValidZone,
  optional,
  type Validator,
} from "#app/base/validators";
import {
  deleteDefenceWithObject,
  deleteRoomWithObject,
  deleteSceneWithObject,
  saveDefenceWithObject,
  saveHouseWithObject,
  saveIndoorWithObject,
  saveRoomWithObject,
} from "#app/model/sqlCache";
import { appText } from "#app/translation/appText";
import { closeJPushAction } from "../../requests/pushRegistration";
import { handleDeletedDevice, handleDeletedMeter, setLockUsers, syncDevice, syncMeter } from "./devices";
import { setIndoorScenes, syncBinding } from "./gateways";
import { handleDeletedRoom } from "./handleDeletedRoom";
import { adderTo, moveScene, removerFrom, saveScene, setDefenceState, updaterOf, updateScene } from "./updateMaps";
import { addVRVdevice, delVRVdevice, replaceVdevices, updateVdeviceName } from "./vdevices";

/** How a notice of the cloud is handled, by its `cmd`. */
interface Notice {
  /** Emitted after the model has changed. */
  event?: "defence" | "scene" | "room" | "intercom" | "device" | "vdevice";
  /** Validates the notice. Invalid ones are dropped. */
  needs: Validator;
  /** Changes the model, and the cache if its change depends on the previous data. */
  change?(notice: Fields, message: TopicMessage): void;
  /** Writes the received record to the cache. */
  cache?(data: never): void;
  /** Whether the notice is about a single event, and must not be replayed after a load. */
  isPassing?: boolean;
}

const data = (check: Validator): Validator => hasFields({ data: check });
const zone = { event: "defence", needs: data(isValidZone) } as const;
const scene = { event: "scene", needs: data(isValidScene) } as const;
const room = { event: "room", needs: data(isValidRoom) } as const;
const intercom = { event: "intercom", needs: data(isValidDevice) } as const;
const device = { event: "device", needs: data(isValidDevice) } as const;
const meter = { event: "device", needs: data(isValidMeter) } as const;
const vdevice = { event: "vdevice", needs: data(isValidChannel) } as const;
const vdevices = {
  event: "vdevice",
  needs: data(hasFields({ masterDeviceKey: isId, vdeviceList: isOptionalListOf(isValidVdevice) })),
  change: replaceVdevices,
} as const;
const binding = { ...intercom, change: syncBinding };
const replacement: Notice = {
  needs: hasFields({ deviceKey: isId, data: hasFields({}) }),
  change: (notice) => emit("deviceGatewayReplace", notice),
  isPassing: true,
};

const NOTICES: Record<string, Notice> = {
  updateDefence: { ...zone, change: updaterOf("defenceMap"), cache: saveDefenceWithObject },
  addDefence: { ...zone, change: adderTo("defenceMap"), cache: saveDefenceWithObject },
  delDefence: { ...zone, change: removerFrom("defenceMap"), cache: deleteDefenceWithObject },
  updateDefenceState: {
    ...zone,
    change: ({ data: { defenceId, state } }) => setDefenceState(defenceId, state),
    cache: saveDefenceWithObject,
  },
  updateDefenceListState: {
    event: "defence",
    needs: hasFields({ defenceList: isOptionalListOf(hasFields({ defenceId: isId, defenceState: optional(isId) })) }),
    change({ defenceList }) {
      for (const { defenceId, defenceState: state } of defenceList ?? []) {
        setDefenceState(defenceId, state);
        saveDefenceWithObject({ defenceId, defenceType: 0, state });
      }
    },
  },
  addScene: { ...scene, change: adderTo("sceneMap"), cache: saveScene },
  updateScene: { ...scene, change: updateScene, cache: saveScene },
  delScene: { ...scene, change: removerFrom("sceneMap"), cache: deleteSceneWithObject },
  updateSceneRoom: { ...scene, change: moveScene, cache: saveScene },
  deleteSceneRoom: { ...scene, change: moveScene, cache: saveScene },
  addRoom: { ...room, change: adderTo("roomMap"), cache: saveRoomWithObject },
  updateRoom: { ...room, change: updaterOf("roomMap"), cache: saveRoomWithObject },
  delRoomNew: { ...room, change: handleDeletedRoom, cache: deleteRoomWithObject },
  gatewayBinding: binding,
  gatewayUnbinding: binding,
  updateGateway: binding,
  intercomSmartSceneSet: { ...intercom, change: setIndoorScenes, cache: saveIndoorWithObject },
  addDevice: { ...device, change: syncDevice },
  updateDevice: { ...device, change: syncDevice },
  updateDeviceRoom: { ...device, change: syncDevice },
  delDevice: { ...device, change: handleDeletedDevice },
  updateSmartLock: { ...device, change: setLockUsers },
  addMeter: { ...meter, change: syncMeter },
  updateMeter: { ...meter, change: syncMeter },
  delMeter: { ...meter, change: handleDeletedMeter },
  addVdevice: vdevices,
  delVdevice: vdevices,
  updateVdevice: vdevices,
  addVRVdevice: { ...vdevice, change: addVRVdevice },
  delVRVdevice: { ...vdevice, change: delVRVdevice },
  updateVdeviceName: {
    event: "vdevice",
    needs: hasFields({ masterDeviceKey: isId, data: hasFields({ vDeviceList: isOptionalListOf(isValidVdevice) }) }),
    change: updateVdeviceName,
  },
  updateHouse: {
    needs: data(hasFields({ houseId: isId, name: isOptionalString, location: isOptionalString })),
    change: ({ data: house }) => emit("houseInfoUpdate", house),
    cache: saveHouseWithObject,
  },
  replaceDevice: replacement,
  replaceGateway: replacement,
  logout: {
    needs: hasFields({}),
    change() {
      closeJPushAction("mqtt");
      emit("localControlTCPClose", appText("密码已被修改，退出登录"));
    },
    isPassing: true,
  },
};

export const notices: ReadonlyMap<unknown, Notice> = new Map(Object.entries(NOTICES));
