import { type CSSProperties, type ReactNode, useEffect } from "react";
import { isCloudLogin } from "#app/base/flags";
import { noop } from "#app/base/noop";
import { GlobalStyles } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { restoreFocusLater } from "../dialogs/Overlay";

export interface TitleViewProps {
  title?: ReactNode;
  navigator?: Navigator;
  navBackgroundColor?: string;
  /** True hides the back arrow. Pages pass false. */
  isShowMenu?: boolean;
  isWordLeftBtn?: boolean;
  leftWord?: string;
  leftBackButtonAction?(): void;
  /**
   * Called instead of closing the page, for example to show the unsaved-changes prompt. Only with a cloud login or
   * `isShowRightBtnSpecial`.
   */
  leftBackWithDialog?(): void;
  isShowRightBtn?: boolean;
  isWordRightBtn?: boolean;
  rightWord?: string;
  rightImage?: string;
  /** Label of the icon button, for screen readers. */
  rightLabel?: string;
  rightWordStyle?: CSSProperties;
  /** Shows the text button on the right with every kind of login. */
  isShowRightBtnSpecial?: boolean;
  rightAddButtonAction?(): void;
  RightImagePadding?: number;
}

/** The title bar of a pushed page. Buttons that change the configuration are only shown with a cloud login. */
export function TitleView({
  title = "title",
  navigator,
  navBackgroundColor = GlobalStyles.backgroundColor_bar,
  isShowMenu = true,
  isWordLeftBtn = false,
  leftWord = appText("返回"),
  leftBackButtonAction = noop,
  leftBackWithDialog,
  isShowRightBtn = false,
  isWordRightBtn = true,
  rightWord = appText("保存"),
  rightImage = "common_add_round.png",
  rightLabel = appText("添加"),
  rightWordStyle,
  isShowRightBtnSpecial = false,
  rightAddButtonAction = noop,
  RightImagePadding = 10,
}: TitleViewProps) {
  // Some pages load their title bar later, or replace it: screen readers then read the new title.
  useEffect(restoreFocusLater, []);
  const cloud = isCloudLogin();
  const back = () => {
    // The prompt only makes sense if the changes can be saved.
    if (leftBackWithDialog && (cloud || isShowRightBtnSpecial)) {
      leftBackWithDialog();
      return;
    }
    if (!leftBackWithDialog) leftBackButtonAction();
    navigator?.pop();
  };
  const showsRight = cloud && isShowRightBtn;
  const showsImage = showsRight && ((isShowMenu && !isWordLeftBtn) || !isWordRightBtn);
  const showsWord = isShowRightBtnSpecial || (showsRight && !showsImage);
  return (
    <header className="title" style={{ background: navBackgroundColor }}>
      <div>
        {(isWordLeftBtn || !isShowMenu) && (
          <button
            type="button"
            className={isWordLeftBtn ? "word left hit" : "back hit"}
            style={isWordLeftBtn ? rightWordStyle : undefined}
            aria-label={isWordLeftBtn ? leftWord : appText("返回")}
            onClick={back}
          >
            {isWordLeftBtn ? leftWord : <Picture name="common_back_round.png" />}
          </button>
        )}
      </div>
      <h1 className="one">{title}</h1>
      <div className="right" style={{ marginRight: RightImagePadding }}>
        {showsImage && (
          <button type="button" className="act hit" aria-label={rightLabel} onClick={rightAddButtonAction}>
            <Picture name={rightImage} size={20} />
          </button>
        )}
        {showsWord && (
          <button type="button" className="word hit" style={rightWordStyle} onClick={rightAddButtonAction}>
            {rightWord}
          </button>
        )}
      </div>
    </header>
  );
}
