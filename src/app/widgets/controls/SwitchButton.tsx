import type { ReactNode } from "react";

interface SwitchButtonProps {
  name?: string;
  /** Whether the device is in the state that this button sets. Lights the button. */
  status?: boolean;
  ClickCallBack(): void;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  fontSize?: number;
  /** Rendered in the button, after its name, such as a `PendingSpinner`. */
  children?: ReactNode;
}

/** A button that sets one state of a function. Other buttons set its other states. */
export function SwitchButton({
  name = "Button",
  status = false,
  ClickCallBack,
  x = 0,
  y = 0,
  width,
  height,
  fontSize,
  children,
}: SwitchButtonProps) {
  return (
    <button
      type="button"
      className={status ? "sw hit lit" : "sw hit"}
      aria-pressed={status}
      style={{ marginLeft: x, marginTop: y, width, height, fontSize }}
      onClick={ClickCallBack}
    >
      {name}
      {children}
    </button>
  );
}
