import { RoundTextButton, type RoundTextButtonProps } from "./RoundTextButton";

const style = { background: "var(--danger)", marginTop: 20 };

/** The button at the end of an editor that deletes or clears what is edited. */
export const DeleteButton = (props: Omit<RoundTextButtonProps, "customStyle">) => (
  <RoundTextButton {...props} customStyle={style} />
);
