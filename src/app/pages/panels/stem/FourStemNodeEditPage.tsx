import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { IconNameHeader } from "#app/automation/IconNameHeader";
import {
  DeviceConfigSceneDecode,
  DeviceConfigSceneEncode,
  lampControl,
  lampsControlledBy,
} from "#app/automation/keyControls";
import { openKeyScene } from "#app/automation/openKeyScene";
import { trackItemChanges } from "#app/automation/panel/trackItemChanges";
import { isCloudLogin } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/commandTarget";
import { lampsBehind, slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameError } from "#app/widgets/inputs/nameRules";
import type { StemKeyInputs } from "./openStemKey";
import {
  DEFAULT_SENSOR_TYPE,
  MODE,
  type Mode,
  nameRuleFor,
  SENSOR_TYPES,
  type StemDraft,
  stemKeys,
  toStemDraft,
  toStemKey,
} from "./stemKeys";
import { WiredModeRow } from "./WiredModeRow";

/** Edits a button of a stem node: what is wired to it, and what it does. */
export function FourStemNodeEditPage({ navigator, node: opened, button }: PageProps & StemKeyInputs) {
  const node = useLiveDevice(opened);
  const stored = stemKeys(stateOf(node).configuration)[button - 1]!;
  const [versionToSend] = useState(() => trackItemChanges(stored));
  const [draft, setDraft] = useState(() => toStemDraft(stored));
  const { sendRequest, ...request } = useRequest();
  const { gatewayKey, deviceKey } = commandTarget(node);
  const { rule, hint } = nameRuleFor(node.swVersion);
  const { name, mode, wirings, report, controls } = draft;

  const save = () => {
    const error = nameError(rule, name.trim() && name);
    if (error) return toastShow(error);
    if (mode === undefined) return toastShow(appText("请选择配置类型"));
    sendRequest({
      title: appText("正在保存"),
      send(ok, fail) {
        // The stored button is up to date, because the node reports changes to all phones.
        const key = versionToSend(toStemKey(button, mode, draft), stored);
        if (typeof key === "string") fail(key);
        else publishToConfigWithResult(gatewayKey, deviceKey, "write", key, ok, fail);
      },
      done: () => navigator.pop(),
    });
  };
  const { changed, page } = useEditorPage({ navigator, save, request });
  const edit = (values: Partial<StemDraft>) => {
    // With a gateway login it can't be saved.
    if (!isCloudLogin()) return;
    changed();
    setDraft((previous) => ({ ...previous, ...values }));
  };
  const bind = (next: Mode, values: Partial<StemDraft>) => edit({ mode: next, report: 0, controls: [], ...values });

  const slaves = mode === MODE.device ? slavesAmong(lampsBehind(gatewayKey), lampsControlledBy(controls)) : [];
  const chooseDevice = () =>
    openDeviceChoice(navigator, "ChoiceDeviceView", {
      offered: () => lampsBehind(gatewayKey),
      selected: slaves,
      isSingle: true,
      done: ([chosen]) => bind(MODE.device, { controls: [lampControl(toSlaveEntry(chosen!))] }),
    });
  const chooseScene = () =>
    openKeyScene(navigator, {
      read: () => DeviceConfigSceneDecode(mode === MODE.scene ? controls : []),
      gatewayDeviceKey: gatewayKey,
      deviceType: node.deviceType,
      save(items, ok) {
        bind(MODE.scene, { controls: DeviceConfigSceneEncode(items) });
        ok();
      },
    });
  const sensor = SENSOR_TYPES.find(({ value }) => value === report);
  const wired = (rowMode: Mode) => ({
    mode: rowMode,
    isSelected: rowMode === mode,
    wiring: wirings[rowMode],
    setWiring: (wiring: number) => edit({ wirings: { ...wirings, [rowMode]: wiring } }),
  });
  return (
    <SettingsPage title={appText("编辑")} {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        <IconNameHeader
          picture={node.attachInfo?.iconOnline ?? ""}
          name={name}
          placeholder={appText(hint)}
          rename={(next) => edit({ name: next })}
        />
      </EditableWhenReady>
      <WiredModeRow
        {...wired(MODE.device)}
        title={appText("单个设备")}
        value={slaves[0]?.alias}
        hasMore
        tap={chooseDevice}
      />
      <WiredModeRow {...wired(MODE.scene)} title={textInContext("editor", "情景模式")} hasMore tap={chooseScene} />
      <WiredModeRow
        {...wired(MODE.report)}
        title={appText("上报设备")}
        value={sensor && appText(sensor.text)}
        tap={() => bind(MODE.report, { report: DEFAULT_SENSOR_TYPE })}
      />
    </SettingsPage>
  );
}
