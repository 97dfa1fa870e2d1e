import { useState } from "react";
import { AdapterKey, AdapterPlate } from "#app/automation/panel/AdapterPlate";
import { Wall } from "#app/automation/panel/Wall";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { adapterKeys, deedOf, LONG_PRESS, SHORT_PRESS } from "#app/catalogue/panels/panelAdapter";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import type { SettingsViewProps } from "#app/navigation/registers";
import { FoldRow } from "#app/pages/panels/FoldRow";
import { appText } from "#app/translation/appText";
import { useConfiguration } from "#app/widgets/hooks/useConfiguration";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { openAdapterKey } from "./openAdapterKey";

/** What the eight keys of a panel adapter do. */
export function PanelAdapterPage({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const adapter = useLiveDevice(deviceData);
  const { deviceKey } = adapter;
  const [isOpen, setOpen] = useState(true);
  const { cover } = useConfiguration(deviceKey, { failToast: "" });

  const open = ({ button_id }: TerminalKey, screenId: number) =>
    openAdapterKey(navigator, { deviceKey, screenId, buttonId: Number(button_id) });
  const hold = (key: TerminalKey) => {
    const deed = deedOf(key);
    if (deed === "scene") open(key, LONG_PRESS);
    else toastShow(appText(deed ? "此按键不能配置长按" : "此按键未配置"));
  };
  return (
    <>
      <div className="rows">
        <FoldRow title={appText("设备配置")} isOpen={isOpen} setOpen={setOpen} />
        {isOpen && (
          <Wall note={`${appText("注：情景模式按键可配置长按")}\n${appText("长按图中的按键即可配置")}`}>
            <AdapterPlate>
              {adapterKeys(adapter, SHORT_PRESS).map((key) => (
                <AdapterKey
                  key={key.button_id}
                  name={key.button_name ?? ""}
                  isSet={deedOf(key) !== undefined}
                  tap={() => open(key, SHORT_PRESS)}
                  hold={() => hold(key)}
                />
              ))}
            </AdapterPlate>
          </Wall>
        )}
      </div>
      {cover}
    </>
  );
}
