import { appText } from "#app/translation/appText";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { type Mode, WIRINGS } from "./stemKeys";
import "./WiredMode.css";

interface WiredModeProps {
  mode: Mode;
  title: string;
  isChosen: boolean;
  /** What it acts on, or is. */
  told?: string | undefined;
  /** A tap leads to a page. */
  hasMore?: boolean;
  tap(): void;
  wiring: number;
  wire(wiring: number): void;
}

/** Something that a key can do, over what is wired to it then. */
export function WiredMode({ mode, title, isChosen, told, hasMore, tap, wiring, wire }: WiredModeProps) {
  const choices = WIRINGS[mode];
  return (
    <div className="rows wired">
      <CommonCell_PTP
        title={title}
        value={told}
        isSelected={isChosen}
        {...(hasMore && { rightImage: "common_click_right" })}
        clickAction={tap}
      />
      <SegmentedControl
        texts={choices.map(([text]) => appText(text).trim())}
        chosen={choices.findIndex(([, type]) => type === wiring)}
        choose={(place) => wire(choices[place]![1])}
        label={title}
      />
    </div>
  );
}
