import type { ReactNode } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { type Camera, cameraOf, cameraTypeCode } from "#app/communication/cameras/Camera";
import { type CameraInfo, getCameraInfo } from "#app/communication/requests/CameraRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { openAlbum, openCardVideos, openLive, openPhoneVideos } from "#app/pages/cameras/view/openCameraViews";
import { openDeviceEditor } from "#app/pages/device/openDeviceEditor";
import { openCameraAlarms } from "#app/pages/home/message/openCameraAlarms";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useOnDeviceRemoved } from "#app/widgets/hooks/useOnDeviceRemoved";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { MenuRows } from "#app/widgets/lists/MenuRows";
import { isPageOfCamera } from "./isPageOfCamera";
import "#app/widgets/frames/LiveView.css";
import "./camera.css";

export interface CameraPageInputs {
  cameraData: DeviceRecord;
}

interface CameraPageProps extends PageProps, CameraPageInputs {
  /** Called when the cloud has sent the camera's data. From then on its vendor can be called. */
  known(info: CameraInfo): void;
  /** Text on the button that opens the live video, for screen readers. */
  notice?: string;
  /** Content of that button. */
  children?: ReactNode;
}

interface Shown {
  deviceKey: string;
  camera: Camera;
  title: string;
}

const ROWS: [title: string, picture: string, open: (navigator: Navigator, shown: Shown) => void][] = [
  ["SD卡录像", "camera_sd", openCardVideos],
  ["手机录像", "camera_phone", openPhoneVideos],
  ["报警信息", "camera_alarm", (navigator, { deviceKey }) => openCameraAlarms(navigator, { deviceKey })],
  ["截图相册", "camera_album", openAlbum],
];

/** Page of a camera: its live video, recordings, alarms and snapshots. */
export function CameraPage({ navigator, cameraData, known, notice, children }: CameraPageProps) {
  const record = useLiveDevice(cameraData);
  const { sendRequest, loadingOverlay } = useRequest();
  const { deviceKey, alias = "" } = record;
  const shown = { deviceKey, camera: cameraOf(deviceKey), title: alias };

  useOnDeviceRemoved(deviceKey, () => {
    const routes = navigator.getCurrentRoutes();
    // The camera's editor shows the message and also closes this page.
    if (routes.some(({ data }) => data?.["deviceKey"] === deviceKey)) return;
    toastShow(appText("该设备已被删除"));
    for (const route of routes) if (isPageOfCamera(route, deviceKey)) navigator.remove(route);
  });
  useOnMount(() =>
    sendRequest<CameraInfo>({
      title: appText("加载中"),
      isRead: true,
      send: (ok, fail) => getCameraInfo(cameraTypeCode(deviceKey), deviceKey, ok, fail),
      // The page works without this data.
      failToast: "",
      done: known,
    }),
  );
  return (
    <SettingsPage
      title={alias}
      navigator={navigator}
      onAction={() => openDeviceEditor(navigator, record)}
      actionText={appText("更多")}
      className="camera"
    >
      <button
        type="button"
        className="view"
        aria-label={appText("监视")}
        aria-description={notice}
        onClick={() => openLive(navigator, shown)}
      >
        {children}
        <span className="start">
          <Picture name="film_play" />
        </span>
      </button>
      <MenuRows rows={ROWS} open={(act) => act(navigator, shown)} />
      {loadingOverlay}
    </SettingsPage>
  );
}
