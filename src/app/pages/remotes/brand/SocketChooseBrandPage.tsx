import { useState } from "react";
import { codeSetAppliances } from "#app/automation/remote/codeSetAppliances";
import { type BrandInputs, openMatch, openOlderSocketAir, openSocketAir } from "#app/automation/remote/openRemotePages";
import { useAddSocketRemote } from "#app/automation/remote/useAddSocketRemote";
import { isRemote } from "#app/automation/remote/useCodeSetTrial";
import { useSwitchToLearning } from "#app/automation/remote/useSwitchToLearning";
import type { Id } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { CONTROL_LEARNED, REMOTE_CATEGORY_AIR } from "#app/catalogue/SocketRemoteData";
import { type Brand, type CodeSet, getGrandList, getIrextList } from "#app/communication/requests/SocketHttpAddRemote";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { SearchField } from "#app/widgets/inputs/SearchField";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { VirtualizedList } from "#app/widgets/lists/VirtualizedList";
import "./remoteBrand.css";

const heightOf = () => 50;

interface Inputs extends PageProps, BrandInputs {
  /** The socket doesn't store its remotes as virtual devices yet: they are only for air conditioners. */
  isOlder?: boolean;
}

/**
 * Selects the brand of an appliance, and opens the page for trying its code sets. Without a suitable brand the remote
 * is taught.
 */
export function SocketChooseBrandPage({ navigator, rowData, rowType, isOlder = false }: Inputs) {
  const [brands, setBrands] = useState<Brand[]>([]);
  const [search, setSearch] = useState("");
  /** A separate request without a loading overlay: users who know that their brand isn't listed don't have to wait. */
  const loading = useRequest();
  const { sendRequest, loadingOverlay } = useRequest();
  const socketRemote = useAddSocketRemote(isRemote(rowData) ? {} : rowData, isOlder ? "older" : "air");
  const learning = useSwitchToLearning(navigator, rowType);
  const category = isOlder ? REMOTE_CATEGORY_AIR : rowType;
  const kind = codeSetAppliances[category];
  const title = isOlder && rowType !== category ? undefined : kind?.brandTitle;

  const load = () =>
    loading.sendRequest<Brand[]>({
      isRead: true,
      send: (ok, fail) => getGrandList(rowType, ok, fail),
      done: setBrands,
    });
  useOnMount(load);

  const addToSocket = () =>
    socketRemote.add({
      controlType: CONTROL_LEARNED,
      done: (remote) => (isOlder ? openOlderSocketAir : openSocketAir)(replacingNavigator(navigator), remote),
    });
  const learn = () => {
    if (!isRemote(rowData)) addToSocket();
    else if (kind) learning.switchToLearning(rowData);
  };
  const choose = (brandId: Id) =>
    sendRequest<CodeSet[]>({
      isRead: true,
      send: (ok, fail) => getIrextList(rowType, brandId, ok, fail),
      done: (irextList) => {
        if (irextList.length > 0)
          return kind && openMatch(replacingNavigator(navigator), { rowData, rowType: category, irextList });
        toastShow(appText("此品牌没有相关码库"));
        if (!isRemote(rowData)) addToSocket();
      },
    });

  const row = ({ id, name }: Brand) => (
    <CommonCell_PTP title={name} rightImage="common_click_right" clickAction={() => choose(id)} />
  );
  return (
    <ListPage title={appText(title ?? "选择热水器品牌")} navigator={navigator} className="brands">
      <div className="searching">
        <SearchField text={search} change={setSearch} placeholder={appText("点击输入搜索品牌")} />
      </div>
      <div className="found">
        {brands.length === 0 ? (
          <RefreshView
            text={appText(loading.isBusy ? "加载中" : "点击获取品牌列表")}
            refresh={() => loading.isBusy || load()}
          />
        ) : (
          <VirtualizedList items={brands.filter(({ name }) => name.includes(search))} heightOf={heightOf} row={row} />
        )}
      </div>
      <div className="lastly">
        <CommonCell_PTP
          title={appText("找不到我的品牌，立即学习遥控器")}
          rightImage="common_click_right"
          clickAction={learn}
        />
      </div>
      {socketRemote.views}
      {learning.views}
      {loadingOverlay}
    </ListPage>
  );
}
