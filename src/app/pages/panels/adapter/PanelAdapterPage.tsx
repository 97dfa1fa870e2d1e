import { useState } from "react";
import { AdapterFace, AdapterKey } from "#app/automation/panel/AdapterFace";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { adapterKeys, keyActionType, LONG_PRESS, SHORT_PRESS } from "#app/catalogue/panels/panelAdapter";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { CollapsibleRow } from "#app/pages/panels/CollapsibleRow";
import { appText } from "#app/translation/appText";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { openAdapterKey } from "./openAdapterKey";

/** Settings for the eight buttons of a panel adapter. */
export function PanelAdapterPage({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const adapter = useLiveDevice(deviceData);
  const { deviceKey } = adapter;
  const [isOpen, setOpen] = useState(true);
  const { loadingOverlay } = usePanelConfiguration(deviceKey, { failToast: "" });

  const open = ({ button_id }: TerminalKey, screenId: number) =>
    openAdapterKey(navigator, { deviceKey, screenId, buttonId: Number(button_id) });
  const longPress = (key: TerminalKey) => {
    const actionType = keyActionType(key);
    if (actionType === "scene") open(key, LONG_PRESS);
    else toastShow(appText(actionType ? "此按键不能配置长按" : "此按键未配置"));
  };
  return (
    <>
      <div className="rows">
        <CollapsibleRow title={appText("设备配置")} isOpen={isOpen} setOpen={setOpen} />
        {isOpen && (
          <PanelCarousel note={`${appText("注：情景模式按键可配置长按")}\n${appText("长按图中的按键即可配置")}`}>
            <AdapterFace>
              {adapterKeys(adapter, SHORT_PRESS).map((key) => (
                <AdapterKey
                  key={key.button_id}
                  name={key.button_name ?? ""}
                  isSet={keyActionType(key) !== undefined}
                  tap={() => open(key, SHORT_PRESS)}
                  longPress={() => longPress(key)}
                />
              ))}
            </AdapterFace>
          </PanelCarousel>
        )}
      </div>
      {loadingOverlay}
    </>
  );
}
