import { useState } from "react";
import { isWideKey, LcdFace, LcdKeyView } from "#app/automation/panel/LcdFace";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import {
  canAddScreen,
  freeScreenId,
  handWavesOf,
  hasKeys,
  keyActionsOf,
  type LcdScreen,
  lcdGeneration,
  lcdKeysOf,
  screensOf,
  screenTemplates,
} from "#app/catalogue/panels/lcdPanel";
import { type LcdScreenTemplate, requireLcdSingleImage } from "#app/catalogue/panels/lcdScreens";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { CollapsibleRow } from "#app/pages/panels/CollapsibleRow";
import { MessageRow } from "#app/pages/panels/MessageRow";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { type PageRequest, useRequest } from "#app/widgets/hooks/useRequest";
import { addKeyScreen, deleteScreen } from "./lcdCommands";
import { openDeviceScreen, openLcdKey } from "./openLcdPages";

/** Types of screens that control a device. Others are hidden, because their content is unknown. */
const DEVICE_SCREENS = [1, 2, 3, 4, 5, 7, 8];

const isDrawn = (screen: LcdScreen): boolean =>
  hasKeys(screen) ? lcdKeysOf(screen).length > 0 : DEVICE_SCREENS.includes(Number(screen.screen_type));

/** Settings for the screens of an LCD panel, which can be added, changed and deleted. */
export function LCDPage({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const panel = useLiveDevice(deviceData);
  const { deviceKey } = panel;
  const [isOpen, setOpen] = useState(true);
  const [isAdding, setAdding] = useState(false);
  const [toDelete, setToDelete] = useState<LcdScreen>();
  const { load, loadingOverlay: loading } = usePanelConfiguration(deviceKey, { failToast: "" });
  const { sendRequest, loadingOverlay } = useRequest();
  const isCloud = isCloudLogin();

  const edit = (send: PageRequest["send"], okToast: string) =>
    sendRequest({
      delay: 500,
      send,
      okToast,
      done: load,
      // Perhaps only the reply was lost.
      failed: load,
    });
  const add = ({ screen_name, screen_type, screen_button_total }: LcdScreenTemplate) => {
    setAdding(false);
    const screen = { screen_id: freeScreenId(panel), screen_name, screen_type, screen_button_total };
    if (hasKeys(screen)) edit((ok, fail) => addKeyScreen(deviceKey, screen, ok, fail), appText("屏幕添加成功"));
    else openDeviceScreen(navigator, { panel, screen, isNew: true });
  };
  const offerDeletion = (screen: LcdScreen) => {
    if (screensOf(panel).length > 1) setToDelete(screen);
    else toastShow(appText("只剩一个屏幕了，不能再删了"));
  };
  const remove = (screen: LcdScreen) => {
    setToDelete(undefined);
    edit((ok, fail) => deleteScreen(deviceKey, screen, ok, fail), appText("屏幕删除成功"));
  };

  const draw = (screen: LcdScreen) => {
    const { screen_id: screenId, screen_name } = screen;
    const longPress = isCloud ? () => offerDeletion(screen) : undefined;
    if (!hasKeys(screen)) {
      const change = () => openDeviceScreen(navigator, { panel, screen, isNew: false });
      return (
        <LcdFace key={screenId} layoutClass="n1">
          <LcdKeyView name={screen_name || appText("请填写文字")} tap={change} longPress={longPress} />
        </LcdFace>
      );
    }
    const keys = lcdKeysOf(screen);
    return (
      <LcdFace key={screenId} layoutClass={`n${keys.length}`}>
        {keys.map((key) => (
          <LcdKeyView
            key={key.id}
            name={key.name}
            picture={requireLcdSingleImage(key.icon, "white", "default", lcdGeneration(panel))}
            isWide={isWideKey(key.id, keys.length)}
            isPale={keyActionsOf(key).length === 0}
            waves={handWavesOf(panel, screenId, key.id)}
            tap={() => openLcdKey(navigator, { panel, screen, keyId: key.id })}
            longPress={longPress}
          />
        ))}
      </LcdFace>
    );
  };
  return (
    <>
      <div className="rows">
        <CollapsibleRow title={appText("屏幕配置")} isOpen={isOpen} setOpen={setOpen} />
        {isOpen && (
          <PanelCarousel note={isCloud ? appText("长按删除屏幕") : undefined}>
            {screensOf(panel).filter(isDrawn).map(draw)}
            {isCloud && canAddScreen(panel) && (
              // A new element for each number of screens: otherwise the browser would keep it in view, and scroll past
              // the new screen.
              <LcdFace key={`new${screensOf(panel).length}`} layoutClass="new">
                <button type="button" aria-label={appText("添加屏幕")} onClick={() => setAdding(true)}>
                  <Picture name="common_add" />
                </button>
              </LcdFace>
            )}
          </PanelCarousel>
        )}
      </div>
      <MessageRow navigator={navigator} panel={panel} />
      <BottomSelectedModal
        isShow={isAdding}
        title={appText("添加屏幕")}
        translate={String}
        dataList={screenTemplates(panel).map((template) => ({
          title: template.screen_name,
          picture: template.image,
          template,
        }))}
        clickAction={({ template }) => add(template)}
        cancelAction={() => setAdding(false)}
      />
      {toDelete && (
        <PopUpBoxModal
          visible
          title={appText("删除屏幕")}
          tipMessage={`${appText("确认删除屏幕：")}${toDelete.screen_name ?? ""}`}
          cancleButtonAction={() => setToDelete(undefined)}
          okButtonAction={() => remove(toDelete)}
        />
      )}
      {loading}
      {loadingOverlay}
    </>
  );
}
