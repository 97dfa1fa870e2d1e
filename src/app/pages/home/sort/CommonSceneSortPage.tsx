import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { roomSortAction } from "#app/communication/sync/SortOrderSync";
import type { PageProps } from "#app/navigation/screenRegistries";
import { favoriteDevices, favoriteScenes } from "#app/pages/home/card/homeLists";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { OrderPage } from "./OrderPage";
import { saveFavoritesOrder } from "./saveFavoritesOrder";

const EMPTY_LISTS = { scenes: [], devices: [] };
const currentFavorites = () => ({ scenes: favoriteScenes(), devices: favoriteDevices() });

/** Page to sort the favorites. */
export function CommonSceneSortPage(page: PageProps) {
  const [lists, setLists] = useState<ReturnType<typeof currentFavorites>>(EMPTY_LISTS);
  const { sendRequest, loadingOverlay } = useRequest();
  // Later changes are ignored: they would move items while the user drags them.
  useOnMount(() => {
    sendRequest({
      title: appText("加载中"),
      // Without a cloud login the order can't be requested, and nothing can be saved.
      send: (ok) => (isCloudLogin() ? roomSortAction(ok) : ok()),
      done: () => setLists(currentFavorites()),
    });
  });
  return (
    <>
      <OrderPage
        {...page}
        {...lists}
        title={appText("常用排序")}
        sceneTitle={appText("常用情景")}
        deviceTitle={appText("常用设备")}
        busyTitle={appText("正在保存")}
        stay={500}
        save={saveFavoritesOrder}
      />
      {loadingOverlay}
    </>
  );
}
