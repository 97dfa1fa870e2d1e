import { type ReactNode, useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { Pager } from "#app/widgets/frames/Pager";
import { usePress } from "#app/widgets/hooks/usePress";
import { isRocker, type Keypad, type RemoteKey, type RockerButton } from "./keypads";
import "./KeypadView.css";
import "./remotePage.css";

/** Event handlers for the buttons of a remote. */
export interface KeyHandlers {
  tap(key: RemoteKey): void;
  longPress?(key: RemoteKey): void;
  /** Returns whether the button has a code. If omitted, all buttons have one. */
  isLearned?(code: number): boolean;
}

interface KeyProps extends KeyHandlers {
  of: RemoteKey;
  className?: string;
}

const lookOf = ({ of: { code }, isLearned, className = "" }: KeyProps): string =>
  isLearned?.(code) === false ? `${className} unlearned` : className;

/** Returns the event handlers for a button's element. */
export const useKeyHandlers = ({ of, tap, longPress }: KeyProps) =>
  usePress(() => tap(of), longPress && (() => longPress(of)));

/** A button of the arrow pad or next to it, filled by its icon or label. */
function PlainKey(props: KeyProps) {
  const { label, picture } = props.of;
  const press = useKeyHandlers(props);
  return (
    <button type="button" className={lookOf(props)} aria-label={appText(label)} {...press}>
      {picture ? <Picture name={picture} /> : appText(label)}
    </button>
  );
}

/** A round button with its label below. */
export function PictureKey(props: KeyProps) {
  const { label, picture = "" } = props.of;
  return <RoundKey label={appText(label)} picture={picture} className={lookOf(props)} {...useKeyHandlers(props)} />;
}

/** Returns the CSS classes for a group of buttons. The group looks learned if at least one of them is. */
const frameOf = (className: string, keys: RemoteKey[], isLearned: KeyHandlers["isLearned"]): string =>
  isLearned && !keys.some(({ code }) => isLearned(code)) ? `${className} unlearned` : className;

const Side = ({ of, ...use }: KeyHandlers & { of: RemoteKey | RockerButton }) =>
  isRocker(of) ? (
    <div className={frameOf("tall two", [of.up, of.down], use.isLearned)}>
      <PlainKey of={of.up} {...use} />
      <span>{appText(of.label)}</span>
      <PlainKey of={of.down} {...use} />
    </div>
  ) : (
    <PlainKey of={of} className="tall" {...use} />
  );

/** The arrow buttons around OK. OK doesn't affect the look of their frame. */
export function ArrowPad({ pad, ...use }: KeyHandlers & Pick<Keypad, "pad">) {
  const { up, right, left, down, ok } = pad;
  const arrows = [up, right, left, down];
  return (
    <div className={frameOf("pad", arrows, use.isLearned)}>
      {arrows.map((arrow) => (
        <PlainKey key={arrow.code} of={arrow} {...use} />
      ))}
      <PlainKey of={ok} className="ok" {...use} />
    </div>
  );
}

interface KeypadViewProps extends KeyHandlers {
  keypad: Keypad;
  /** Shows the digits on a second page, instead of below the other buttons. */
  isPaged?: boolean;
}

const Column = ({ children }: { children: ReactNode }) => <div className="keypad">{children}</div>;

/** The buttons of a remote, arranged so that users can find them without looking. */
export function KeypadView({ keypad, isPaged, ...use }: KeypadViewProps) {
  const { rows, pad, sides, back, digits } = keypad;
  const [page, setPage] = useState(0);
  const keys = (
    <>
      {rows.map((row) => (
        <div className="rounds" key={row[0]!.code}>
          {row.map((key) => (
            <PictureKey key={key.code} of={key} {...use} />
          ))}
        </div>
      ))}
      <div className="steer">
        {sides && <Side of={sides[0]} {...use} />}
        <ArrowPad pad={pad} {...use} />
        {sides && <Side of={sides[1]} {...use} />}
      </div>
      {back && <PlainKey of={back} className="broad" {...use} />}
    </>
  );
  const numbers = digits && (
    <div className="digits">
      {digits.map((digit) => (
        <PlainKey key={digit.code} of={digit} className="digit" {...use} />
      ))}
    </div>
  );
  if (!numbers || !isPaged)
    return (
      <Column>
        {keys}
        {numbers}
      </Column>
    );
  return (
    <div className="keypads">
      <Pager at={page} onTurn={setPage}>
        <Column>{keys}</Column>
        <Column>{numbers}</Column>
      </Pager>
    </div>
  );
}
