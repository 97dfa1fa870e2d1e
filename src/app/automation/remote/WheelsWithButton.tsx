import type { ComponentProps } from "react";
import { appText } from "#app/translation/appText";
import { Wheels } from "#app/widgets/inputs/Wheels";
import "./WheelsWithButton.css";

interface DialProps extends ComponentProps<typeof Wheels> {
  /** What 确定 answers to: `usePress`. */
  press: ComponentProps<"button">;
}

/** Wheels in a row of keys. What is turned there goes out with the button beside them. */
export const WheelsWithButton = ({ press, ...wheels }: DialProps) => (
  <div className="dial">
    <Wheels {...wheels} isLow />
    <button type="button" className="btn" {...press}>
      {appText("确定")}
    </button>
  </div>
);
