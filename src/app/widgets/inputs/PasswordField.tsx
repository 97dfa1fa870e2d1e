import { type ComponentProps, useState } from "react";
import { EyeButton } from "./EyeButton";
import { TextInputBottomLine } from "./TextInputBottomLine";

/** A field for a password other than the user's login password: the user can make it visible. */
export function PasswordField(field: ComponentProps<typeof TextInputBottomLine>) {
  const [isReadable, setReadable] = useState(false);
  return (
    <TextInputBottomLine {...field} secureTextEntry={!isReadable}>
      <EyeButton isReadable={isReadable} onFlip={() => setReadable(!isReadable)} />
    </TextInputBottomLine>
  );
}
