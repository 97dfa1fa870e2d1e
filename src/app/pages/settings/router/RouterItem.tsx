import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";
import { EyeButton } from "#app/widgets/inputs/EyeButton";
import type { RouterRow } from "./routerForms";

interface RouterItemProps {
  row: RouterRow;
  value: string;
  change(value: string): void;
  /** Opens the choices. */
  clickAction(): void;
}

function TypedItem({ row: { label, isSecret = false }, value, change }: RouterItemProps) {
  const [isReadable, setReadable] = useState(!isSecret);
  return (
    <div className="row entry">
      <label>
        <span>{appText(label)}</span>
        <input
          type={isReadable ? "text" : "password"}
          value={value}
          enterKeyHint="done"
          autoComplete={isSecret ? "new-password" : "off"}
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          onChange={(event) => change(event.target.value)}
          onKeyDown={({ key, currentTarget }) => key === "Enter" && currentTarget.blur()}
        />
      </label>
      {isSecret && <EyeButton isReadable={isReadable} onFlip={() => setReadable(!isReadable)} />}
    </div>
  );
}

/** A setting of a router: a text field, a selection or a switch. */
export function RouterItem(props: RouterItemProps) {
  const { row, value, change, clickAction } = props;
  const { label, choices, isSwitch } = row;
  const title = `${isSwitch ? "2.4G " : ""}${appText(label)}`;
  if (isSwitch && value !== "") {
    return (
      <div className="row">
        <span className="one">{title}</span>
        <Toggle label={title} isOn={value === "on"} onFlip={() => change(value === "on" ? "off" : "on")} />
      </div>
    );
  }
  if (!choices) return <TypedItem {...props} />;
  const chosen = choices[value];
  return (
    <button type="button" className="row" onClick={clickAction}>
      <span className="one">
        {title}
        {chosen && <small>{appText(chosen)}</small>}
      </span>
      <Picture name="common_click_right" className="go" />
    </button>
  );
}
