import { useRef, useState } from "react";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  type ReplacementEntry,
  replaceDevice,
  replaceGateway,
  replaceHistory,
} from "#app/communication/requests/DeviceRequests";
import { failureText } from "#app/communication/rest/failureText";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { PullToRefresh } from "#app/widgets/lists/PullToRefresh";
import { ReplacementRow } from "./ReplacementRow";
import "./message.css";

interface Tab {
  text: string;
  flag: "0" | "1" | "2";
  empty: string;
}

const FAILED: Tab = { text: "失败", flag: "2", empty: "没有失败设备" };
const TABS: Tab[] = [
  FAILED,
  { text: "未完成", flag: "0", empty: "没有未完成设备" },
  { text: "成功", flag: "1", empty: "没有成功设备" },
];

/** Last loaded entries by user and tab, since the app start. */
const lastLists = new Map<string, ReplacementEntry[]>();
const keyOf = ({ flag }: Tab): string => `${AppData.userId} ${flag}`;

/** History of replaced devices and gateways, by result. Failed replacements can be started again. */
export function DeviceReplaceList({ navigator }: PageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  const [tab, setTab] = useState(FAILED);
  const [entries, setEntries] = useState<ReplacementEntry[]>([]);
  const [isRefreshing, setRefreshing] = useState(false);
  /** The selected tab, `undefined` once the page has closed. */
  const shownTab = useRef<Tab>(undefined);

  const load = (requestedTab: Tab) => {
    const key = keyOf(requestedTab);
    const show = (update: () => void) => {
      if (shownTab.current !== requestedTab) return;
      setRefreshing(false);
      update();
    };
    replaceHistory(
      "1",
      "1000",
      requestedTab.flag,
      ({ list }) => {
        lastLists.set(key, list);
        show(() => setEntries(list));
      },
      (failure) => show(() => toastShow(failureText(failure))),
    );
  };
  const refresh = () => {
    if (!shownTab.current) return;
    setRefreshing(true);
    load(shownTab.current);
  };
  // A replacement has finished. Its result dialog opens this page, so the list must be up to date.
  useAppEvent("deviceGatewayReplace", () => load(tab));
  useOnMount(() => {
    shownTab.current = FAILED;
    load(FAILED);
    return () => {
      shownTab.current = undefined;
    };
  });

  const choose = (newTab: Tab) => {
    shownTab.current = newTab;
    setTab(newTab);
    setEntries(lastLists.get(keyOf(newTab)) ?? []);
    setTimeout(refresh, 100);
  };

  const replaceAgain = ({ type, id, oldDeviceKey, newDeviceKey }: ReplacementEntry) => {
    const isGateway = sameId(type, 0);
    if (!isGateway && !sameId(type, 1)) return;
    // Makes `ReplaceResultView` show the result.
    AppData.replaceList.add(newDeviceKey);
    sendRequest({
      send: (ok, fail) =>
        isGateway
          ? replaceGateway(oldDeviceKey, newDeviceKey, "0", "", ok, fail)
          : replaceDevice(oldDeviceKey, newDeviceKey, "1", id, ok, fail),
      okToast: appText("后台正在替换"),
      done: refresh,
    });
  };

  return (
    <div className="settings messages">
      <TitleView title={appText("替换历史")} navigator={navigator} isShowMenu={false} />
      <div className="subtabs" role="tablist">
        {TABS.map((option) => (
          <button
            type="button"
            role="tab"
            key={option.flag}
            aria-selected={option === tab}
            onClick={() => choose(option)}
          >
            {appText(option.text).trim()}
          </button>
        ))}
      </div>
      <PullToRefresh isRefreshing={isRefreshing} refresh={refresh}>
        {entries.length === 0 && (
          <RefreshView text={`${appText(tab.empty)}\n${appText("请点击重试")}`} refresh={refresh} />
        )}
        {entries.map((entry, index) => (
          <ReplacementRow key={index} entry={entry} replaceAgain={() => replaceAgain(entry)} />
        ))}
      </PullToRefresh>
      {loadingOverlay}
    </div>
  );
}
