import { useState } from "react";
import {
  MultifunctionFace,
  MultifunctionPanelSingleScreenButton,
  ScreenKeys,
} from "#app/automation/panel/MultifunctionFace";
import { configure, replaceKeys } from "#app/automation/panel/multifunctionCommands";
import { isCloudLogin } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { SCREEN_SCENE } from "#app/catalogue/panels/MultifunctionPanelConstants";
import { canMove, keyAt, type PanelScreen, swapKeys } from "#app/catalogue/panels/multifunctionPanel";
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
  const { ask, cover } = useRequest();
  // The panel's configuration is loaded again: there may be another button at this position now.
  useAppEvent("screenConfigComplete", () => setMoved(undefined));
  const isMoving = moved !== undefined;

  const exchange = (from: number, to: number) => {
    const keys = swapKeys(screen, from, to);
    if (typeof keys === "string") return toastShow(keys);
    const okToast = appText("交换按键成功");
    if (keys.length === 0) return toastShow(okToast);
    ask({ send: (ok, fail) => configure(deviceKey, replaceKeys(screen, keys), ok, fail), okToast });
  };
  const tap = (slot: number) => {
    if (isMoving) {
      setMoved(undefined);
      if (slot !== moved) exchange(moved, slot);
      return;
    }
    const place = { deviceKey, screenId: screen.screen_id, buttonId: slot };
    if (screen.screen_name === SCREEN_SCENE) openKeyKinds(navigator, { form: "multifunction", ...place });
    else openDeviceKey(navigator, place);
  };
  const hold = (act: () => void) => () => {
    if (!isCloudLogin()) return;
    if (isMoving) toastShow(appText("点击其它按键进行交换，或点击橙色高亮按键取消交换"));
    else act();
  };
  const bar = (
    <MultifunctionPanelSingleScreenButton
      screen={screen}
      tap={() => isMoving && toastShow(appText("请点击其它非高亮按键进行交换"))}
      hold={hold(longPressToDelete)}
    />
  );
  return (
    <MultifunctionFace bar={bar}>
      <ScreenKeys screen={screen}>
        {(slot, form) => (
          <MultifunctionPanelSingleScreenButton
            screen={screen}
            slot={slot}
            form={slot === moved ? `${form} moved` : form}
            tap={() => tap(slot)}
            hold={hold(() => canMove(screen, keyAt(screen, slot)) && setMoved(slot))}
          />
        )}
      </ScreenKeys>
      {cover}
    </MultifunctionFace>
  );
}
