import { useState } from "react";
import { loadScreen } from "#app/automation/panel/loadPanel";
import {
  MultifunctionFace,
  MultifunctionPanelSingleScreenButton,
  ScreenKeys,
} from "#app/automation/panel/MultifunctionFace";
import { configure, replaceKeysCommand } from "#app/automation/panel/multifunctionCommands";
import { isCloudLogin } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { SCREEN_SCENE } from "#app/catalogue/panels/MultifunctionPanelConstants";
import {
  boundDevice,
  canMove,
  currentScreen,
  keyAt,
  type PanelScreen,
  swapKeys,
} from "#app/catalogue/panels/multifunctionPanel";
import type { Fail } from "#app/communication/rest/Fetch";
import type { Navigator } from "#app/navigation/stack";
import { openKeyKinds } from "#app/pages/panels/key/openKeyEditors";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { openDeviceKey } from "./openPanelKey";

interface MultifunctionPanelScreenProps {
  navigator: Navigator;
  deviceKey: string;
  screen: PanelScreen;
  longPressToDelete(): void;
}

/** A screen whose buttons can be edited and swapped: with a long press on one button, then a tap on the other one. */
export function MultifunctionPanelScreen({
  navigator,
  deviceKey,
  screen,
  longPressToDelete,
}: MultifunctionPanelScreenProps) {
  const [moved, setMoved] = useState<number>();
  const { sendRequest, loadingOverlay } = useRequest();
  // The panel's configuration is loaded again: there may be another button at this position now.
  useAppEvent("screenConfigComplete", () => setMoved(undefined));
  const isMoving = moved !== undefined;

  const exchange = (from: number, to: number) => {
    const okToast = appText("交换按键成功");
    const shownKeys = swapKeys(screen, from, to);
    if (typeof shownKeys === "string") return toastShow(shownKeys);
    if (shownKeys.length === 0) return toastShow(okToast);
    // The command replaces all buttons of the screen, so it must contain those that other phones have changed.
    const swap = (newest: PanelScreen, ok: () => void, fail: Fail) => {
      const isMoved = [from, to].some((slot) => boundDevice(keyAt(newest, slot)) !== boundDevice(keyAt(screen, slot)));
      // The user hasn't seen the new order yet.
      const keys = isMoved ? appText("失败，请重试") : swapKeys(newest, from, to);
      if (typeof keys === "string") fail(keys);
      else if (keys.length === 0) ok();
      else configure(deviceKey, replaceKeysCommand(newest, keys), ok, fail);
    };
    sendRequest({
      send(ok, fail) {
        const found = (newest: PanelScreen) => swap(newest, ok, fail);
        loadScreen(deviceKey, (panel) => currentScreen(panel, screen), found, fail);
      },
      okToast,
    });
  };
  const tap = (slot: number) => {
    if (isMoving) {
      setMoved(undefined);
      if (slot !== moved) exchange(moved, slot);
      return;
    }
    const place = { deviceKey, screenId: screen.screen_id, buttonId: slot };
    if (screen.screen_name === SCREEN_SCENE) openKeyKinds(navigator, { family: "multifunction", ...place });
    else openDeviceKey(navigator, place);
  };
  const longPressHandler = (act: () => void) => () => {
    if (!isCloudLogin()) return;
    if (isMoving) toastShow(appText("点击其它按键进行交换，或点击橙色高亮按键取消交换"));
    else act();
  };
  const bar = (
    <MultifunctionPanelSingleScreenButton
      screen={screen}
      tap={() => isMoving && toastShow(appText("请点击其它非高亮按键进行交换"))}
      longPress={longPressHandler(longPressToDelete)}
    />
  );
  return (
    <MultifunctionFace bar={bar}>
      <ScreenKeys screen={screen}>
        {(slot, sizeClass) => (
          <MultifunctionPanelSingleScreenButton
            screen={screen}
            slot={slot}
            sizeClass={slot === moved ? `${sizeClass} moved` : sizeClass}
            tap={() => tap(slot)}
            longPress={longPressHandler(() => canMove(screen, keyAt(screen, slot)) && setMoved(slot))}
          />
        )}
      </ScreenKeys>
      {loadingOverlay}
    </MultifunctionFace>
  );
}
