import { type ComponentProps, useState } from "react";
import { EyeButton } from "./EyeButton";
import { TextInputBottomLine } from "./TextInputBottomLine";

/** A password that is no login: who types it may read it. */
export function PasswordField(field: ComponentProps<typeof TextInputBottomLine>) {
  const [isReadable, setReadable] = useState(false);
  return (
    <TextInputBottomLine {...field} secureTextEntry={!isReadable}>
      <EyeButton isReadable={isReadable} onFlip={() => setReadable(!isReadable)} />
    </TextInputBottomLine>
  );
}
