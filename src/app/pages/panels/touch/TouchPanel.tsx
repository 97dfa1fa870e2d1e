import { useState } from "react";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { TouchFace, TouchKey } from "#app/automation/panel/TouchFace";
import { useSelections } from "#app/automation/panel/useSelections";
import type { DeviceRecord } from "#app/base/records";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import type { Fail } from "#app/communication/rest/Fetch";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TwoTabs } from "#app/widgets/frames/TwoTabs";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { openTouchKey } from "./openTouchKey";
import { keyActionText, type TouchKeyEntry, touchKeyEntry } from "./touchKeys";

const TABS = ["虚拟设备", "配置"] as const;
type Tab = (typeof TABS)[number];

/** Writes the buttons one after another, because a panel accepts only one per command. */
function writeKeys(
  panel: DeviceRecord,
  [entry, ...others]: readonly TouchKeyEntry[],
  ok: () => void,
  fail: Fail,
): void {
  const next = () => (others.length > 0 ? writeKeys(panel, others, ok, fail) : ok());
  const { gatewayDeviceKey = "", deviceKey } = panel;
  publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", { configlist: [entry] }, next, fail);
}

/** Settings for the buttons of a touch panel or switch. If a switch has several channels, these have a separate tab. */
export function TouchPanel(props: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { navigator, deviceData: panel } = props;
  const { deviceKey, attachInfo } = panel;
  const { keyLayout, isSwitch, isLit } = attachInfo!.touch!;
  const { read: entry, begin, findConflict } = useSelections((key) => touchKeyEntry(panel, key));
  const [tab, setTab] = useState<Tab>("配置");
  const [isChannelsOpen, openChannels] = useState(false);
  const { loadingOverlay } = usePanelConfiguration(deviceKey, {
    title: appText("正在加载"),
    failToast: appText("数据加载失败"),
  });
  useRecordRevision(`d:${deviceKey}`);

  const bound = keyLayout
    .filter(Boolean)
    .sort((a, b) => a - b)
    .map(entry)
    .filter(({ channel }) => channel !== undefined);
  // Once the channels were shown, they are saved by their own view. Then the buttons don't have to be set up.
  const hasOnlyChannels = bound.length === 0 && isChannelsOpen;
  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check: () => (bound.length === 0 && !hasOnlyChannels ? appText("请配置设备") : findConflict()),
    run: (ok, fail) => (hasOnlyChannels ? ok() : writeKeys(panel, bound, ok, fail)),
    ...(!hasOnlyChannels && { okToast: appText("保存成功") }),
    failToast: appText("超时"),
  });

  const open = (channel: number) => {
    const select = begin(channel);
    openTouchKey(navigator, {
      panel,
      channel,
      entry: entry(channel),
      done(next) {
        changed();
        select(next);
      },
    });
  };
  const choose = (next: Tab) => {
    setTab(next);
    if (next === "虚拟设备") openChannels(true);
  };
  const Channels = settingsViews.get("VirtualConfigView");
  return (
    <>
      {isSwitch && keyLayout.length > 1 && <TwoTabs tabs={TABS} selected={tab} choose={choose} />}
      {isChannelsOpen && (
        <div hidden={tab !== "虚拟设备"}>
          <Channels {...props} />
        </div>
      )}
      {tab === "配置" && (
        <PanelCarousel>
          <TouchFace places={keyLayout}>
            {(key) => {
              const actionText = keyActionText(panel, entry(key));
              return (
                <TouchKey
                  picture={isLit || actionText !== undefined ? "power_on" : "power_off"}
                  name={actionText ?? appText("未配置")}
                  tap={() => open(key)}
                />
              );
            }}
          </TouchFace>
        </PanelCarousel>
      )}
      {loadingOverlay}
    </>
  );
}
