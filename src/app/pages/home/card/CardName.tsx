import { useMemo } from "react";
import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";
import { measureName } from "./measureName";

/** Names up to this length fit every card. */
const MAX_SHORT_LENGTH = 8;
/**
 * The end that stays readable: a short last word, three characters of a long one with a number, or two Chinese
 * characters, with the number after them.
 */
const END = /[^ -~]{2} [!-~]{1,2}$|(?:(?<=[^ -~]) )?(?<![!-~])[!-~]{1,5}$|[!-~]{2}\d$|[^ -~]{1,2}$/u;

/**
 * Returns the width (px) at which the browser cuts `start` directly after a character: otherwise a gap would follow the
 * "…". `undefined` if the name fits.
 */
function cutWidth(start: string, end: string, space: number): number | undefined {
  const free = space - measureName(end);
  if (measureName(start) <= free) return undefined;
  const letters = [...start];
  // Browsers round up the width of the "…".
  const width = () => measureName(letters.join("")) + Math.ceil(measureName("…")) + 0.1;
  while (letters.length > 1 && (width() > free || letters.at(-1) === " ")) letters.pop();
  return width();
}

/**
 * A device's name in one line of `space` px. If the name is too long, it is cut before its end: names often differ only
 * there.
 */
export function CardName({ name, space }: { name: string; space: number }) {
  const end = (getsActualStrLength(name) > MAX_SHORT_LENGTH && END.exec(name)?.[0]) || "";
  const start = name.slice(0, name.length - end.length);
  const maxWidth = useMemo(() => (end ? cutWidth(start, end, space) : undefined), [start, end, space]);
  if (!end) return <b className="one">{name}</b>;
  return (
    <b className="cutname">
      <span className="one" style={{ maxWidth }}>
        {start}
      </span>
      {end}
    </b>
  );
}
