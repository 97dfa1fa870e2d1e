import { createRoot } from "react-dom/client";
import { debug } from "#app/base/debug";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { addAttachInfo, addAttachInfos, addDeviceState } from "#app/catalogue/DataConvertCenter";
import { disableListener } from "#app/communication/sync/intercom/intercomService";
import { roomSortAction } from "#app/communication/sync/SortOrderSync";
import { applyStyles } from "#app/look/GlobalStyles";
import { setLoadingSteps } from "#app/model/modelLoading";
import type { SavedLogins } from "#app/model/savedAccounts";
import { closeDataBase } from "#app/model/sqlCache";
import { addBackHandler, pressBackKey } from "#app/navigation/backKey";
import { pageEffects } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { openCalls } from "#app/pages/cameras/door/openCalls";
import { onNetworkChange } from "#app/platform/appState";
import { listenToBackButton } from "#app/platform/backButton";
import { onScreenSizeChange } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { App } from "./App";
import { ignoreStrayTaps } from "./ignoreStrayTaps";
import "#app/look/look.css";

// Each feature folder registers its own screens.
import.meta.glob("./pages/**/screens.ts", { eager: true });

export function start(container: HTMLElement, saved: SavedLogins): void {
  setLoadingSteps({ addAttachInfo, addDeviceState, addAttachInfos, roomSortAction });
  const stack = new ScreenStack((component) => pageEffects.get(component));

  // The first handler added, so the last to be called. On the only screen, the next press leaves the app.
  addBackHandler(() => {
    if (stack.back()) return true;
    toastShow(appText("再按一次退出应用"));
    return false;
  });
  listenToBackButton(pressBackKey);
  // Escape is the back key of a keyboard. It first takes the focus from a text field, and never leaves the app.
  addEventListener("keydown", ({ key, isComposing, defaultPrevented }) => {
    if (key !== "Escape" || isComposing || defaultPrevented) return;
    if (!blurTextField() && stack.routes().length > 1) pressBackKey();
  });
  ignoreStrayTaps();
  openCalls(stack);
  onNetworkChange((state) => emit("wifi_state_change", state));

  stack.push({ name: "WelcomePage", component: "WelcomePage", params: { saved } });
  const root = createRoot(container);
  const render = () => {
    applyStyles(document.documentElement);
    root.render(<App stack={stack} />);
  };
  render();
  onScreenSizeChange(render);

  addEventListener("pagehide", () => {
    stack.close();
    closeDataBase(
      () => debug("关闭数据库成功"),
      () => debug("关闭数据库失败"),
    );
    disableListener();
    flags.__isFirstLogin___ = false;
  });
  // The browser has restored a page that was closed by `pagehide`: it would no longer work.
  addEventListener("pageshow", ({ persisted }) => persisted && location.reload());
}
