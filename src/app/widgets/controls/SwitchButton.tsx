import type { ReactNode } from "react";

interface SwitchButtonProps {
  name?: string;
  /** Lit: the device is in the state that this button stands for. */
  status?: boolean;
  ClickCallBack(): void;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  fontSize?: number;
  /** Lies round the button. */
  children?: ReactNode;
}

/** One of two buttons that stand for the states of one function. */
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
