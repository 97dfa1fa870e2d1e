import { RoundTextButton, type RoundTextButtonProps } from "./RoundTextButton";

const style = { background: "var(--danger)", marginTop: 20 };

/** At the foot of an editor: deletes what is edited, or clears it. */
export const DeleteButton = (props: Omit<RoundTextButtonProps, "customStyle">) => (
  <RoundTextButton {...props} customStyle={style} />
);
