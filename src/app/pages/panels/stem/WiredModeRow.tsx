import { appText } from "#app/translation/appText";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { type Mode, WIRING_TYPES } from "./stemKeys";
import "./WiredModeRow.css";

interface WiredModeProps {
  mode: Mode;
  title: string;
  isSelected: boolean;
  /** Name of the selected device or sensor. */
  value?: string | undefined;
  /** A tap opens a page. */
  hasMore?: boolean;
  tap(): void;
  wiring: number;
  setWiring(wiring: number): void;
}

/** Row for one function that a button can have, with the choices for what is wired to the button. */
export function WiredModeRow({ mode, title, isSelected, value, hasMore, tap, wiring, setWiring }: WiredModeProps) {
  const choices = WIRING_TYPES[mode];
  return (
    <div className="rows wired">
      <CommonCell_PTP
        title={title}
        value={value}
        isSelected={isSelected}
        {...(hasMore && { rightImage: "common_click_right" })}
        clickAction={tap}
      />
      <SegmentedControl
        texts={choices.map(([text]) => appText(text).trim())}
        selected={choices.findIndex(([, type]) => type === wiring)}
        choose={(index) => setWiring(choices[index]![1])}
        label={title}
      />
    </div>
  );
}
