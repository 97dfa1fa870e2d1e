import { useState } from "react";
import { isCloudLogin } from "../../base/flags";
import { roomSortAction } from "../../communication/sync/SortOrderSync";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { useOpening } from "../../widgets/hooks/useOpening";
import { useRequest } from "../../widgets/hooks/useRequest";
import { favouriteDevices, favouriteScenes } from "../card/homeLists";
import { OrderPage } from "./OrderPage";
import { saveCommonOrder } from "./saveCommonOrder";

const NOTHING = { scenes: [], devices: [] };
const favourites = () => ({ scenes: favouriteScenes(), devices: favouriteDevices() });

/** The favourites, to be brought into order. */
export function CommonSceneSortPage(page: PageProps) {
  const [lists, setLists] = useState<ReturnType<typeof favourites>>(NOTHING);
  const { ask, cover } = useRequest();
  // What changes later doesn't move things under the finger.
  useOpening(() => {
    ask({
      title: appText("加载中"),
      // Without a cloud login there is nobody to ask, and nothing can be saved.
      send: (ok) => (isCloudLogin() ? roomSortAction(ok) : ok()),
      done: () => setLists(favourites()),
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
        save={saveCommonOrder}
      />
      {cover}
    </>
  );
}
