import { type ReactNode, useState } from "react";
import { GlobalStyles } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { LoadingView } from "../dialogs/LoadingView";
import { useHomeLoadState } from "../hooks/useHomeLoadState";
import { useStatusBarColor } from "../hooks/useStatusBarColor";
import { useTabScroll } from "../hooks/useTabScroll";
import { NetworkPromptView } from "./NetworkPromptView";
import { NoneInfoView } from "./NoneInfoView";
import { RetryView } from "./RetryView";
import { SimpleTitleView, type SimpleTitleViewProps } from "./SimpleTitleView";
import "./HeaderTab.css";

interface HeaderTabProps extends SimpleTitleViewProps {
  navigator: Navigator;
  /** The picture above the list, and the text on it. */
  header: string;
  text: string;
  isEmpty: boolean;
  /** Shown if the home has nothing to list. */
  noneImage: string;
  noneText: string;
  noneButton?: ReactNode;
  /** The list. */
  children: ReactNode;
}

/** A tab whose list starts with a picture, which extends behind the title bar. */
export function HeaderTab({
  navigator,
  header,
  text,
  isEmpty,
  noneImage,
  noneText,
  noneButton,
  children,
  ...bar
}: HeaderTabProps) {
  const overflowY = useTabScroll();
  const [isScrolled, setScrolled] = useState(false);
  // The next list starts at its top.
  if (isEmpty && isScrolled) setScrolled(false);
  useStatusBarColor(!isEmpty && !isScrolled ? header : undefined);
  const { phase, retry } = useHomeLoadState();
  return (
    <div className="headertab">
      <div className={isScrolled ? "top solid" : "top"}>
        <SimpleTitleView {...bar} />
        <NetworkPromptView navigator={navigator} />
      </div>
      {!isEmpty && (
        <div
          className="scroll"
          style={{ overflowY }}
          onScroll={({ currentTarget }) => setScrolled(currentTarget.scrollTop > GlobalStyles.TitleViewHeight)}
        >
          <div className="head">
            <Picture name={header} className="fill" />
            <p>{text}</p>
          </div>
          {children}
        </div>
      )}
      {isEmpty && phase === "ready" && (
        <NoneInfoView imageSource={noneImage} info={noneText}>
          {noneButton}
        </NoneInfoView>
      )}
      {isEmpty && phase === "failed" && (
        <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />
      )}
      <LoadingView isShow={phase === "loading"} />
    </div>
  );
}
