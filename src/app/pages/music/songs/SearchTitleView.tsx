import { useEffect, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { appText } from "#app/translation/appText";
import { TitleView, type TitleViewProps } from "#app/widgets/frames/TitleView";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { SearchField } from "#app/widgets/inputs/SearchField";
import "./search.css";

const MAX_LENGTH = 11;

interface SearchTitleViewProps extends Omit<TitleViewProps, "rightAddButtonAction"> {
  /** Called with the search text. */
  rightAddButtonAction?(text: string): void;
  clearText?: boolean;
}

/** Title bar with a search field instead of the title. */
export function SearchTitleView({ rightAddButtonAction, clearText = false, ...bar }: SearchTitleViewProps) {
  const [text, setText] = useState("");
  /** The placeholder shows the last search text. */
  const [hint, setHint] = useState(appText("歌曲/歌词"));
  const change = (typed: string) => {
    setText(typed);
    setHint(typed || appText("搜索"));
  };
  useEffect(() => {
    if (clearText) setText("");
  }, [clearText]);

  const search = () => {
    if (!isCloudLogin()) return;
    if (text) rightAddButtonAction?.(text);
    blurTextField();
    setText("");
  };
  return (
    <div className="searchtitle">
      <TitleView
        {...bar}
        title={
          <span
            className="sought"
            onKeyDown={({ key, nativeEvent }) => key === "Enter" && !nativeEvent.isComposing && search()}
          >
            <SearchField
              text={text}
              change={change}
              placeholder={hint}
              label={appText("歌曲/歌词")}
              maxLength={MAX_LENGTH}
            />
          </span>
        }
        rightWordStyle={{ color: text ? undefined : "var(--text-off)", ...bar.rightWordStyle }}
        rightAddButtonAction={search}
      />
    </div>
  );
}
