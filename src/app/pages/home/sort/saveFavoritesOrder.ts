import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toNumericId } from "#app/base/toNumericId";
import { AddCommonRoomScenceDev, SortRoomSceneceOrDev } from "#app/communication/requests/SortRequests";
import type { Fail } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { findRecord, recordKey } from "#app/model/recordKey";
import { FAVORITE_TYPES, orderEntryKey, toOrderEntry } from "#app/pages/home/card/homeLists";
import { appText } from "#app/translation/appText";
import type { OrderItem } from "./OrderGrid";

type FavoriteEntry = { type: Id; keyword: Id; id?: Id | null };

/** Ids of favorites in the cloud, by type and id of the item. */
const idsOf = (entries: Iterable<FavoriteEntry>) =>
  Array.from(entries, (entry) => [orderEntryKey(entry), entry.id] as const);

const toNewFavorite = (item: OrderItem) => {
  const { type, keyword } = toOrderEntry(item, FAVORITE_TYPES);
  const { roomId } = item;
  return { type, keyword: toNumericId(keyword), ...(roomId !== undefined && { roomId: toNumericId(roomId || 0) }) };
};

/** Whether another phone has since deleted the item or removed it from the favorites: sorting must not add it again. */
function isRemoved(item: OrderItem): boolean {
  const currentRecord = "sceneId" in item ? AppData.sceneMap.get(String(item.sceneId)) : findRecord(recordKey(item));
  return !currentRecord || sameId(currentRecord.commonFlag, 1);
}

/** Saves the order of the favorites. Items that are shown as favorites without being marked are added to them first. */
export function saveFavoritesOrder(arranged: OrderItem[], ok: () => void, fail: Fail): void {
  const items = arranged.filter((item) => !isRemoved(item));
  const writeOrder = (added: FavoriteEntry[]) => {
    const scenes = [...AppData.sceneMap.values()].map((scene) => ({
      ...toOrderEntry(scene, FAVORITE_TYPES),
      id: scene.commonId,
    }));
    const ids = new Map(idsOf([...scenes, ...AppData.commonDevMap.values(), ...added]));
    const idList = items.flatMap((item) => ids.get(orderEntryKey(toOrderEntry(item, FAVORITE_TYPES))) ?? []);
    // The cloud hasn't sent an id for any of the items yet.
    if (idList.length === 0) fail(appText("排序失败"));
    else SortRoomSceneceOrDev({ type: 1, idList: idList.map(toNumericId) }, ok, fail);
  };
  const commonList = items.filter(({ commonFlag }) => !sameId(commonFlag, 2)).map(toNewFavorite);
  if (commonList.length === 0) writeOrder([]);
  else AddCommonRoomScenceDev({ commonList }, (reply) => writeOrder(reply.commonList), fail);
}
