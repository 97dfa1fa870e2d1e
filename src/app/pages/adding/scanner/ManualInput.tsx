import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import { type PageProps, pages } from "#app/navigation/screenRegistries";
import type { AddDeviceRouteParams, DeviceKindsInputs } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { AlertNoteView } from "#app/widgets/dialogs/AlertNoteView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { AddMethodRow } from "./AddMethodRow";
import { codeDialogs } from "./codeDialogs";
import { openByCode } from "./openByCode";
import "./scanner.css";

/** A device that is added by type never replaces another one, and isn't added to the selected room. */
const NO_PRESELECTION: DeviceKindsInputs = { sn: "", gatewayDeviceKey: "", isReplace: false, roomId: "", roomName: "" };

/** Methods to add a device whose code can't be scanned. */
export function ManualInput({ navigator, route, ...params }: PageProps & AddDeviceRouteParams) {
  const [openDialog, setOpenDialog] = useState<keyof typeof codeDialogs>();
  const [isUnfolded, setIsUnfolded] = useState(false);
  const Kinds = pages.get("DevicesofScanDevice");
  const kindsParams: DeviceKindsInputs = { ...NO_PRESELECTION, guideMeterBlock: () => setOpenDialog("A") };

  const confirm = (typed: string[]) => {
    const texts = typed.map((text) => text.trim());
    const { checks, marks } = codeDialogs[openDialog!];
    const error = checks.find(([field, pattern]) => !pattern.test(texts[field]!));
    if (error) return toastShow(appText(error[2]));
    const code = marks.map((mark, index) => mark + texts[index]).join("");
    // After an error, the dialog stays open, so that the user can correct the code.
    if (!openByCode(replacingNavigator(navigator), code, params)) toastShow(appText("未知设备"));
  };
  return (
    <SettingsPage title={appText("手动添加")} navigator={navigator} className="ways">
      <div className="rows">
        <AddMethodRow
          picture="add_by_sn"
          title={appText("使用SN、DK添加设备")}
          note={appText("请在设备二维码中查找设备SN、DK")}
          onPress={() => setOpenDialog("SN")}
        />
        <AddMethodRow
          picture="add_by_number"
          title={appText("使用A、P添加设备")}
          note={appText("请在设备二维码中查找设备A、P")}
          onPress={() => setOpenDialog("A")}
        />
        <AddMethodRow
          picture="add_by_type"
          title={appText("按类型添加设备")}
          isUnfolded={isUnfolded}
          onPress={() => setIsUnfolded(!isUnfolded)}
        />
      </div>
      {isUnfolded && <Kinds navigator={navigator} route={route} {...kindsParams} />}
      {openDialog && (
        <AlertNoteView
          key={openDialog}
          visible
          title={appText("请输入设备信息")}
          {...codeDialogs[openDialog]}
          placeholderArray={codeDialogs[openDialog].placeholderArray.map(appText)}
          okButtonAction={confirm}
          cancleButtonAction={() => setOpenDialog(undefined)}
        />
      )}
    </SettingsPage>
  );
}
