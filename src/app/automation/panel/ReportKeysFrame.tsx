import type { ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { PopUpBoxSingleModelForReport } from "#app/widgets/dialogs/PopUpBox";
import "./ReportKeysFrame.css";

export const KEY_NOT_REPORTABLE_TEXT =
  "当前按键不可用于上报，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";
export const NO_REPORTABLE_KEY_TEXT =
  "当前设备无可用于上报的按键，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";

interface ReportKeysFrameProps {
  /** Whether the panel's configuration is loading. Until then a spinner replaces the panel. */
  isLoading: boolean;
  /** Loads the configuration again after an error. */
  retry: (() => void) | undefined;
  /** Message that explains why a button can't be selected. */
  message: string | undefined;
  close(): void;
  /** The panel with its buttons. */
  children: ReactNode;
}

/** The frame of a panel on which the user selects buttons that trigger a linkage. */
export const ReportKeysFrame = ({ isLoading, retry, message, close, children }: ReportKeysFrameProps) => (
  <div className="reportkeys">
    {isLoading ? (
      <span className="turn" role="status" aria-label={appText("正在加载")} />
    ) : (
      <>
        {retry && (
          <button type="button" onClick={retry}>
            {appText("点击此处刷新")}
          </button>
        )}
        {children}
        <PopUpBoxSingleModelForReport
          visible={message !== undefined}
          tipMessage={appText(message ?? KEY_NOT_REPORTABLE_TEXT)}
          buttonAction={close}
        />
      </>
    )}
  </div>
);
