import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type AddDeviceRouteParams, openManualInput } from "#app/pages/adding/form/openAdding";
import { pickPhoto } from "#app/platform/photos";
import { readQrCode } from "#app/platform/qrCode";
import { vibrate } from "#app/platform/vibrate";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import { openByCode } from "./openByCode";
import { useCodeReader } from "./useCodeReader";
import "./scanner.css";

const CORNERS =
  "M1.5 18V6a4.500 4.500 0 0 1 4.500-4.500h12M82 1.500h12a4.500 4.500 0 0 1 4.500 4.500v12M98.500 82v12a4.500 4.500 0 0 1-4.500 4.500h-12M18 98.500H6a4.500 4.500 0 0 1-4.500-4.500V82";

/** Scans the code on a device or on its box, and opens the page that adds the device. */
export function Scan({ navigator, route: _, ...params }: PageProps & AddDeviceRouteParams) {
  const isOpen = useIsMounted();
  const lastText = useRef<string>(undefined);
  const [isLeChangeCode, setLeChangeCode] = useState(false);

  /** Returns false if the device is unknown. */
  const openForm = (text: string) =>
    openByCode(replacingNavigator(navigator), text, params, () => setLeChangeCode(true));
  const { video, pane, isBlind } = useCodeReader((text) => {
    // The camera reads a code again and again as long as it is visible.
    if (isLeChangeCode || text === lastText.current) return;
    lastText.current = text;
    vibrate();
    openForm(text);
  });

  const showError = () => toastShow(appText("文件操作失败，请重试"));
  const readPhoto = (photo: HTMLCanvasElement) => {
    const picture = photo.getContext("2d")!.getImageData(0, 0, photo.width, photo.height);
    const onResult = (text?: string) => {
      // The camera may have found a code earlier, which closed the page.
      if (!isOpen.current) return;
      if (!text) toastShow(appText("图片中没有找到二维码"));
      else if (!openForm(text)) toastShow(appText("未知设备"));
    };
    readQrCode(picture, onResult, showError);
  };
  const showLeChangeHint = () => {
    setLeChangeCode(false);
    toastShow(appText("请在手机上打开乐橙客户端添加"));
  };
  return (
    <div className="finder">
      <video ref={video} autoPlay muted playsInline />
      <div ref={pane} className="pane">
        <svg viewBox="0 0 100 100" aria-hidden>
          <path d={CORNERS} />
        </svg>
        {isBlind && <p>{appText("没有可用的相机，请从相册中选择二维码")}</p>}
      </div>
      <TitleView
        title={appText("扫一扫")}
        navigator={navigator}
        navBackgroundColor="none"
        isShowMenu={false}
        isShowRightBtn
        rightWord={appText("相册")}
        rightAddButtonAction={() => pickPhoto(readPhoto, showError)}
      />
      <div className="low">
        <button type="button" onClick={() => openManualInput(replacingNavigator(navigator), params)}>
          <Picture name="add_by_hand" />
          <span>{appText("手动添加")}</span>
        </button>
      </div>
      <PopUpBoxModal
        visible={isLeChangeCode}
        tipMessage={appText("您扫描的是乐橙摄像头，点击确认前往乐橙客户端添加。")}
        okButtonAction={showLeChangeHint}
        cancleButtonAction={navigator.pop}
      />
    </div>
  );
}
