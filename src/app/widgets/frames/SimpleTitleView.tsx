import { isCloudLogin } from "#app/base/flags";
import { Picture } from "../controls/Picture";

export interface SimpleTitleViewProps {
  title?: string;
  clickTitleAction?(): void;
  isShowLeftSelectArrows?: boolean;
  navBackgroundColor?: string;
  rightImage?: string;
  /** Label of the icon button, for screen readers. */
  rightLabel?: string;
  rightButtonAction?(): void;
  rightSecondaryImage?: string;
  rightSecondaryLabel?: string;
  /** State that the icon shows, such as unread messages, for screen readers. */
  rightSecondaryDescription?: string;
  rightSecondaryButtonAction?(): void;
  RightImagePadding?: number;
}

/** The title bar of a tab. Its buttons are only shown with a cloud login. */
export function SimpleTitleView({
  title = "标题",
  clickTitleAction,
  isShowLeftSelectArrows = false,
  navBackgroundColor = "transparent",
  rightImage,
  rightLabel,
  rightButtonAction,
  rightSecondaryImage,
  rightSecondaryLabel,
  rightSecondaryDescription,
  rightSecondaryButtonAction,
  RightImagePadding = 10,
}: SimpleTitleViewProps) {
  const cloud = isCloudLogin();
  const name = (
    <>
      <b className="one">{title}</b>
      {isShowLeftSelectArrows && <Picture name="common_dark_right.png" className="arrow" />}
    </>
  );
  return (
    <header className="tabtitle" style={{ background: navBackgroundColor, paddingRight: RightImagePadding }}>
      <h1 className="name">
        {clickTitleAction ? (
          <button type="button" className="name" onClick={clickTitleAction}>
            {name}
          </button>
        ) : (
          name
        )}
      </h1>
      {cloud && rightSecondaryImage && (
        <button
          type="button"
          className="act"
          aria-label={rightSecondaryLabel}
          aria-description={rightSecondaryDescription}
          onClick={rightSecondaryButtonAction}
        >
          <Picture name={rightSecondaryImage} />
        </button>
      )}
      {cloud && rightImage && (
        <button type="button" className="act" aria-label={rightLabel} onClick={rightButtonAction}>
          <Picture name={rightImage} />
        </button>
      )}
    </header>
  );
}
