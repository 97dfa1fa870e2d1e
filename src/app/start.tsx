import { createRoot } from "react-dom/client";
import { App } from "./App";
import { debug } from "./base/debug";
import { emit } from "./base/events";
import { flags } from "./base/flags";
import { toastShow } from "./base/toast";
import { addAttachInfo, addAttachInfos, addDeviceState } from "./catalogue/DataConvertCenter";
import { disableListener } from "./communication/sync/intercom/intercomService";
import { roomSortAction } from "./communication/sync/SortOrderSync";
import { applyStyles } from "./look/GlobalStyles";
import { setLoadingSteps } from "./model/modelLoading";
import type { SavedLogin } from "./model/savedAccounts";
import { closeDataBase } from "./model/sqlCache";
import { addBackHandler, pressBackKey } from "./navigation/backKey";
import { pageWork } from "./navigation/registers";
import { ScreenStack } from "./navigation/stack";
import { takeDoubleTapsForOne } from "./oneTap";
import { openCalls } from "./pages/door/openCalls";
import { onNetworkChange } from "./platform/appState";
import { listenToBackButton } from "./platform/backButton";
import { onTurn } from "./platform/phone";
import { appText } from "./translation/appText";
import "./look/look.css";

// Every feature folder brings the names of its own screens.
import.meta.glob("./pages/**/screens.ts", { eager: true });

export function start(place: HTMLElement, saved: SavedLogin): void {
  setLoadingSteps({ addAttachInfo, addDeviceState, addAttachInfos, roomSortAction });
  const stack = new ScreenStack((component) => pageWork.get(component));

  // The oldest handler, so the last to be asked. On the only screen the next press leaves the app.
  addBackHandler(() => {
    if (stack.back()) return true;
    toastShow(appText("再按一次退出应用"));
    return false;
  });
  listenToBackButton(pressBackKey);
  takeDoubleTapsForOne();
  openCalls(stack);
  onNetworkChange((state) => emit("wifi_state_change", state));

  stack.push({ name: "WelcomePage", component: "WelcomePage", params: { saved } });
  const root = createRoot(place);
  const paint = () => {
    applyStyles(document.documentElement);
    root.render(<App stack={stack} />);
  };
  paint();
  onTurn(paint);

  addEventListener("pagehide", () => {
    stack.close();
    closeDataBase(
      () => debug("关闭数据库成功"),
      () => debug("关闭数据库失败"),
    );
    disableListener();
    flags.__isFirstLogin___ = false;
  });
  // What the browser kept of a closed app is of no use.
  addEventListener("pageshow", ({ persisted }) => persisted && location.reload());
}
