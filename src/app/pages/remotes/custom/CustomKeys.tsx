import type { ReactNode } from "react";
import { ArrowPad, type KeyHandlers, useKeyHandlers } from "#app/automation/remote/KeypadView";
import { type RemoteKey, TV_KEYPAD } from "#app/automation/remote/keypads";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import "./remoteOwn.css";

/** A button with the name that the user has given it. */
function NamedKey({ of, ...use }: KeyHandlers & { of: RemoteKey }) {
  const press = useKeyHandlers({ of, ...use });
  const { code, label, picture } = of;
  const stateClass = use.isLearned?.(code) === false ? "unlearned" : "";
  if (picture !== undefined) return <RoundKey label={label} picture={picture} className={stateClass} {...press} />;
  return (
    <button type="button" className={`own ${label.length === 1 ? "sign" : ""} ${stateClass}`} {...press}>
      {label}
    </button>
  );
}

interface OwnKeysProps extends KeyHandlers {
  keys: readonly RemoteKey[];
  /** Handlers of the arrow buttons, if the remote has any. */
  pad?: KeyHandlers;
  /** Shown after the last button. */
  children?: ReactNode;
}

/** Buttons of a custom remote in one grid, with icons or names. The arrow buttons are below. */
export const CustomKeys = ({ keys, pad, children, ...use }: OwnKeysProps) => (
  <div className="keypad ownkeys">
    <div className="owns">
      {keys.map((key) => (
        <NamedKey key={key.code} of={key} {...use} />
      ))}
      {children}
    </div>
    {pad && <ArrowPad pad={TV_KEYPAD.pad} {...pad} />}
  </div>
);
