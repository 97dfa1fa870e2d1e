import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { DeviceConfigSceneDecode, DeviceConfigSceneEncode, lampsControlledBy } from "#app/automation/keyControls";
import { openKeyScene } from "#app/automation/openKeyScene";
import { loadScreen } from "#app/automation/panel/loadPanel";
import { refreshPanelConfig } from "#app/automation/panel/refreshPanelConfig";
import { trackItemChanges, type VersionToSend } from "#app/automation/panel/trackItemChanges";
import { isCloudLogin } from "#app/base/flags";
import { noop } from "#app/base/noop";
import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import {
  currentScreen,
  HAND_WAVES,
  handWaveKeyOf,
  handWavesOf,
  keyActionsOf,
  type LcdKey,
  type LcdScreen,
  lcdGeneration,
  lcdKeyOf,
  runsScene,
  type Wave,
} from "#app/catalogue/panels/lcdPanel";
import { requireLcdSingleImage } from "#app/catalogue/panels/lcdScreens";
import { lampsBehind, slaveName, slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import { configurationLCDInfoFunction } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { HandWaveDialog, handWaveText } from "./HandWaveDialog";
import { IconBox } from "./IconBox";
import {
  assignHandWavesCommand,
  bindLampCommand,
  bindSceneCommand,
  changeKeyIconCommand,
  renameKeyCommand,
} from "./lcdCommands";
import type { LcdKeyPlace } from "./openLcdPages";

/** Delay before a change is sent (ms). */
const SEND_DELAY_MS = 1000;

const labelOf = ({ name, icon }: LcdKey) => ({ name, icon });

/**
 * Edits a button of an LCD panel. There is no save button: each change is sent directly, and is shown after the cloud's
 * reply.
 */
export function LCDButtonEditPage({ navigator, panel: opened, screen, keyId }: PageProps & LcdKeyPlace) {
  const panel = useLiveDevice(opened);
  const { deviceKey, gatewayDeviceKey } = panel;
  const { screen_id: screenId } = screen;
  const [openDialog, setOpenDialog] = useState<"name" | "waves" | "icon">();
  /** Tracks the name and icon since their dialog was opened. */
  const [labelToSend, setLabelToSend] = useState<VersionToSend>(() => trackItemChanges(undefined));
  /** A name that couldn't be saved, to be sent again. */
  const [unsavedName, setUnsavedName] = useState<string>();
  const { sendRequest, loadingOverlay } = useRequest();
  // If the screen is deleted in the meantime, the button can't be changed any more.
  const key = lcdKeyOf(currentScreen(panel, screen) ?? screen, keyId);
  const waves = handWavesOf(panel, screenId, keyId);
  /** Returns the name of the other button that a wave triggers now. */
  const holder = (wave: Wave) => (waves.includes(wave) ? undefined : handWaveKeyOf(panel, wave)?.name);
  const isScene = runsScene(key);
  const controls = keyActionsOf(key);
  const close = () => {
    setOpenDialog(undefined);
    setUnsavedName(undefined);
  };

  /**
   * Loads the current button and sends the command for it, which keeps what other phones have changed. `commandFor` can
   * also return an error message.
   */
  const change = (
    commandFor: (key: LcdKey, panel: DeviceRecord) => Fields | string,
    done = noop,
    failed: Fail = noop,
  ) => {
    close();
    sendRequest({
      delay: SEND_DELAY_MS,
      send(ok, fail) {
        const send = (newest: LcdScreen, current: DeviceRecord) => {
          const configuration = commandFor(lcdKeyOf(newest, keyId), current);
          if (typeof configuration === "string") fail(configuration);
          // Another phone may have removed the same hand wave.
          else if (Object.keys(configuration).length === 0) ok();
          else configurationLCDInfoFunction({ deviceKey, configuration }, ok, fail);
        };
        loadScreen(deviceKey, (current) => currentScreen(current, screen), send, fail);
      },
      okToast: appText("更改成功"),
      done,
      failed(text) {
        // Loads the configuration again: perhaps only the reply was lost.
        refreshPanelConfig(deviceKey);
        failed(text);
      },
    });
  };
  const openLabelDialog = (dialog: "name" | "icon") => {
    setLabelToSend(() => trackItemChanges(labelOf(key)));
    setOpenDialog(dialog);
  };
  /**
   * Like `change`, for the name or icon. If another phone has changed the same since the dialog was opened, the first
   * call fails with a message, and the next one replaces it.
   */
  const changeLabel = (next: Fields, commandFor: (current: LcdKey) => Fields, failed?: Fail) =>
    change(
      (current) => {
        const version = labelToSend({ ...labelOf(current), ...next }, labelOf(current));
        return typeof version === "string" ? version : commandFor(current);
      },
      noop,
      failed,
    );
  const rename = (name: string) => {
    const openAgain = () => {
      setUnsavedName(name);
      setOpenDialog("name");
    };
    changeLabel({ name }, (current) => renameKeyCommand(screenId, current, name), openAgain);
  };
  const changeWaves = (chosen: Wave[]) => {
    if (waves.length + chosen.length === 0) return close();
    const isChanged = (wave: Wave) => waves.includes(wave) !== chosen.includes(wave);
    change((current, record) => {
      const now = handWavesOf(record, screenId, keyId);
      const selected = HAND_WAVES.filter((wave) => (isChanged(wave) ? chosen : now).includes(wave));
      return assignHandWavesCommand(screenId, current, now, selected);
    });
  };
  const changeIcon = (icon: number | undefined) => {
    if (icon === undefined) toastShow(appText("未发生变化"));
    else changeLabel({ icon }, (current) => changeKeyIconCommand(screenId, current, icon));
  };

  /** Returns a function like `change`, for what the button does. Call this when the user starts to select that. */
  const trackFunction = () => {
    const versionToSend = trackItemChanges({ ...key.stored });
    return (commandFor: (current: LcdKey) => Fields, ok: () => void, fail: Fail) =>
      change((current) => versionToSend(commandFor(current), current.stored), ok, fail);
  };
  const boundLamps = isScene ? [] : lampsControlledBy(controls);
  const lamp = boundLamps[0] && slaveName(gatewayDeviceKey, boundLamps[0]);
  const chooseLamp = () => {
    const offered = () => lampsBehind(gatewayDeviceKey);
    const bind = trackFunction();
    openDeviceChoice(navigator, appText("选择设备"), {
      offered,
      selected: slavesAmong(offered(), boundLamps),
      isSingle: true,
      save: ([next], ok, fail) => bind((current) => bindLampCommand(screenId, current, toSlaveEntry(next!)), ok, fail),
    });
  };
  const editScene = () => {
    const bind = trackFunction();
    openKeyScene(navigator, {
      read: () => (isScene ? DeviceConfigSceneDecode(controls) : []),
      gatewayDeviceKey,
      deviceType: panel.deviceType,
      save: (items, ok, fail) =>
        bind((current) => bindSceneCommand(screenId, current, DeviceConfigSceneEncode(items)), ok, fail),
    });
  };

  const generation = lcdGeneration(panel);
  const picture = requireLcdSingleImage(key.icon, "gray", "default", generation);
  return (
    <SettingsPage title={appText("按键")} navigator={navigator}>
      <EditableWhenReady isReady={isCloudLogin()}>
        <div className="rows">
          <CommonCell_PTP
            title={appText("名字")}
            value={key.name}
            rightImage="common_click_right"
            clickAction={() => openLabelDialog("name")}
          />
          <CommonCell_PTP
            title={appText("手势")}
            value={handWaveText(waves)}
            rightImage="common_click_right"
            clickAction={() => setOpenDialog("waves")}
          />
          <CommonCell_PTP
            title={appText("图标")}
            rightButton={picture && <Picture name={picture} size={26} style={{ marginRight: 4 }} />}
            rightImage="common_click_right"
            clickAction={() => openLabelDialog("icon")}
          />
        </div>
      </EditableWhenReady>
      <div className="rows">
        <CommonCell_PTP
          title={appText("开关设置")}
          value={lamp}
          isSelected={!isScene}
          rightImage="common_click_right"
          clickAction={chooseLamp}
        />
        <CommonCell_PTP
          title={textInContext("editor", "情景模式")}
          isSelected={isScene}
          rightImage="common_click_right"
          clickAction={editScene}
        />
      </div>
      {openDialog === "name" && (
        <AlertView
          visible
          title={appText("重命名")}
          titleOfTextinputList={[""]}
          textValueArray={[unsavedName ?? key.name]}
          maxLengthArray={[nameLimits.lcdKey]}
          okButtonAction={([name = ""]) => rename(name)}
          cancleButtonAction={close}
        />
      )}
      {openDialog === "waves" && (
        <HandWaveDialog selected={waves} otherKeyName={holder} done={changeWaves} cancel={close} />
      )}
      {openDialog === "icon" && (
        <IconBox generation={generation} currentIcon={key.icon} done={changeIcon} cancel={close} />
      )}
      {loadingOverlay}
    </SettingsPage>
  );
}
