import { type ReactNode, useState } from "react";
import { MultifunctionFace } from "#app/automation/panel/MultifunctionFace";
import { addScreen } from "#app/automation/panel/multifunctionCommands";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { newScreenList4MultifunctionPanel } from "#app/catalogue/panels/MultifunctionPanelConstants";
import {
  canAddScreen,
  isKnownScreen,
  type PanelScreen,
  screenError,
  screensOf,
} from "#app/catalogue/panels/multifunctionPanel";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { useRequest } from "#app/widgets/hooks/useRequest";

interface MultifunctionScreensProps {
  panel: DeviceRecord;
  /** Whether the list of screens was loaded from the cloud. Before that no screen can be added. */
  isLoaded: boolean;
  note?: string | undefined;
  /** Renders one of the screens. */
  children(screen: PanelScreen): ReactNode;
}

/** The screens of a multifunction panel next to each other, with a button for adding one. */
export function MultifunctionScreens({ panel, isLoaded, note, children }: MultifunctionScreensProps) {
  const [isAdding, setAdding] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();
  const screens = screensOf(panel);

  const add = (screen_name: string) => {
    const error = screenError(panel, screen_name);
    if (error) return toastShow(error);
    setAdding(false);
    sendRequest({
      send: (ok, fail) => addScreen(panel.deviceKey, screen_name, ok, fail),
      okToast: appText("添加屏幕成功"),
    });
  };
  return (
    <>
      <PanelCarousel note={note}>
        {screens.filter(isKnownScreen).map(children)}
        {isLoaded && isCloudLogin() && canAddScreen(panel) && (
          // A new element for each number of screens: otherwise the browser would keep it in view, and scroll past the
          // new screen.
          <MultifunctionFace key={`new${screens.length}`}>
            <button type="button" aria-label={appText("添加屏幕")} onClick={() => setAdding(true)}>
              <Picture name="common_add" />
            </button>
          </MultifunctionFace>
        )}
      </PanelCarousel>
      <BottomSelectedModal
        isShow={isAdding}
        title={appText("添加屏幕")}
        dataList={newScreenList4MultifunctionPanel.map(({ image, screen_name }) => ({
          title: screen_name,
          picture: image,
        }))}
        clickAction={({ title }) => add(title)}
        cancelAction={() => setAdding(false)}
      />
      {loadingOverlay}
    </>
  );
}
