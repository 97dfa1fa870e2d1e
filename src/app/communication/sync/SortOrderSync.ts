import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, RoomContentEntry, SceneRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { arrayToMap } from "#app/model/MapConvertTool";
import { writeOrderToCache } from "#app/model/modelLoading";
import { orderedFirst } from "#app/model/orderedFirst";
import { appText } from "#app/translation/appText";
import { GetRoomScenceDevIdList, type HouseSortOrders } from "../requests/SortRequests";

const DEVICE = 1;
const SCENE = 3;
const VDEVICE = 4;
const COMMON = 2;

function orderRooms(order: HouseSortOrders["roomList"], contents: Fields): void {
  const rooms = orderedFirst(
    AppData.roomMap.values(),
    order.map(({ id }) => id),
    (room) => room.roomId,
  );
  for (const room of rooms) {
    const own = contents[room.roomId];
    if (Array.isArray(own)) room.roomSenenDevSortList = recordsIn(own) as RoomContentEntry[];
  }
  AppData.roomMap = arrayToMap(rooms, "roomId");
}

const isRoomScene = ({ commonFlag, roomId }: SceneRecord): boolean =>
  Number(commonFlag) !== COMMON && AppData.roomMap.has(String(roomId ?? ""));

/** Sorts scenes that aren't shown in a room to the front, the favorites among them in the order of the favorites. */
function orderScenes(favourites: HouseSortOrders["commonList"]): void {
  const scenes = [...AppData.sceneMap.values()];
  const free = scenes.filter((scene) => !isRoomScene(scene));
  const ids = new Map(favourites.map(({ keyword, id }) => [String(keyword), id]));
  for (const scene of free) scene.commonId = ids.get(String(scene.sceneId)) ?? scene.commonId;
  const ordered = orderedFirst(free, ids.keys(), (scene) => scene.sceneId);
  AppData.sceneMap = arrayToMap([...ordered, ...scenes.filter(isRoomScene)], "sceneId");
}

function applyOrder({ roomList, commonList, roomContentSortMap = {} }: HouseSortOrders): void {
  const devices = commonList.filter(({ type }) => Number(type) === DEVICE || Number(type) === VDEVICE);
  AppData.commonDevMap = new Map(devices.map(({ type, id, keyword }) => [id!, { type, id: id!, keyword }]));
  orderRooms(roomList, roomContentSortMap);
  orderScenes(commonList.filter(({ type }) => Number(type) === SCENE));
  for (const name of [EmittertType.ROOM, EmittertType.DEFENCE, EmittertType.SCENE]) emit(name);
}

/** How long (ms) a loaded home waits for its sort order: shown without it, its cards would jump. */
const ORDER_TIMEOUT_MS = 300;

interface SortOrderRequest {
  /** Calls back when the request has finished, or after the timeout. */
  whenReady(next: () => void): void;
  /** Applies the order to the loaded home, immediately if it has arrived, otherwise later. */
  apply(done?: () => void): void;
}

/** Calls back with an order in the cloud's format, or `undefined`. */
type ReadOrder = (next: (order?: HouseSortOrders) => void) => void;

/**
 * Requests the sort order from the cloud, for a home that may still be loading. Until it arrives, or if the request
 * fails, the order of `known` is used.
 */
export function requestSortOrder(known: ReadOrder = (next) => next()): SortOrderRequest {
  const house = String(AppData.houseId);
  let finish: (() => void) | undefined;
  let applyReply: (() => void) | undefined;
  let notify = () => {};
  const onReply = (apply: () => void) => {
    applyReply = apply;
    if (finish) apply();
    else notify();
  };
  const storeOrder = (order: HouseSortOrders, done = () => {}) => {
    applyOrder(order);
    done();
    writeOrderToCache();
  };
  GetRoomScenceDevIdList(
    (order) => onReply(() => storeOrder(order, finish)),
    () =>
      known((order) =>
        onReply(() => {
          toastShow(appText("排序失败"));
          if (order) storeOrder(order, finish);
          else finish!();
        }),
      ),
  );
  return {
    whenReady(next) {
      if (applyReply) {
        next();
        return;
      }
      const timer = setTimeout(() => notify(), ORDER_TIMEOUT_MS);
      notify = () => {
        clearTimeout(timer);
        notify = () => {};
        next();
      };
    },
    apply(done = () => {}) {
      // The order was requested for another house.
      if (house !== String(AppData.houseId)) {
        requestSortOrder().apply(done);
        return;
      }
      finish = done;
      if (applyReply) applyReply();
      else known((order) => order && !applyReply && storeOrder(order));
    },
  };
}

/** Sorts rooms, scenes and favorites by the order in the cloud. */
export const roomSortAction = (done?: () => void): void => requestSortOrder().apply(done);
