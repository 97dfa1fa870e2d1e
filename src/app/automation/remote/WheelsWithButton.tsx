import type { ComponentProps } from "react";
import { appText } from "#app/translation/appText";
import { Wheels } from "#app/widgets/inputs/Wheels";
import "./WheelsWithButton.css";

interface WheelsWithButtonProps extends ComponentProps<typeof Wheels> {
  /** Event handlers for the button "确定" (OK), from `usePress`. */
  press: ComponentProps<"button">;
}

/** Selection wheels in a row of buttons. The button next to them sends the selected values. */
export const WheelsWithButton = ({ press, ...wheels }: WheelsWithButtonProps) => (
  <div className="dial">
    <Wheels {...wheels} isLow />
    <button type="button" className="btn" {...press}>
      {appText("确定")}
    </button>
  </div>
);
