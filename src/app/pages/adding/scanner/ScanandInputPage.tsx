import { useState } from "react";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type AddDeviceRouteParams, openManualInput, openScanner } from "#app/pages/adding/form/openAdding";
import { askForCamera } from "#app/platform/camera";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { PopUpBoxSingleModel } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { AddMethodRow } from "./AddMethodRow";
import "./scanner.css";

/** First page to add a device, by scanning its code or manually. */
export function ScanandInputPage({ navigator, route, ...params }: PageProps & AddDeviceRouteParams) {
  const [dialog, setDialog] = useState<"refused" | "help">();
  const close = () => setDialog(undefined);

  const scan = async () => {
    const isAllowed = await askForCamera();
    // The user may have opened or closed a page while the permission prompt was open.
    if (navigator.getCurrentRoutes().at(-1) !== route) return;
    if (isAllowed) openScanner(navigator, params);
    else setDialog("refused");
  };
  return (
    <SettingsPage title={appText("添加设备")} navigator={navigator} className="ways">
      <div className="rows">
        <AddMethodRow picture="add_scan" title={appText("扫一扫")} onPress={scan} />
        <AddMethodRow
          picture="add_by_hand"
          title={appText("手动添加")}
          onPress={() => openManualInput(navigator, params)}
        />
      </div>
      <AlertView
        visible={dialog === "refused"}
        tipMessage={appText("请在手机的设置中，允许App访问您的相机")}
        okButtonText={appText("去设置")}
        okButtonAction={() => setDialog("help")}
        cancleButtonAction={close}
      />
      <PopUpBoxSingleModel
        visible={dialog === "help"}
        title={appText("去设置")}
        tipMessage={appText("请打开浏览器的网站设置，允许本网站使用相机，然后再扫一扫")}
        buttonAction={close}
      />
    </SettingsPage>
  );
}
