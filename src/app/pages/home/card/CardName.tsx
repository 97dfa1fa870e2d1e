import type { CSSProperties } from "react";
import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";
import { boldWidth } from "./boldWidth";

/** Names up to this length fit every card. */
const MAX_SHORT_LENGTH = 8;
/**
 * The end that stays readable: a short last word, three characters of a long one, or two Chinese characters, with the
 * number after them.
 */
const END = /[^ -~]{2} [!-~]{1,2}$|(?:(?<=[^ -~]) )?(?<![!-~])[!-~]{1,5}$|[!-~]{3}$|[^ -~]{1,2}$/u;
const ONLY_CHINESE = /^[^ -~]+$/u;

/** A device's name in one line. If the name is too long for the card, CSS cuts it before its end: names often differ only there. */
export function CardName({ name }: { name: string }) {
  const end = getsActualStrLength(name) > MAX_SHORT_LENGTH && END.exec(name);
  if (!end) return <b className="one">{name}</b>;
  const start = name.slice(0, end.index);
  const style = { "--end": `${boldWidth(end[0])}em` } as CSSProperties;
  return (
    <b className={ONLY_CHINESE.test(start) ? "cutname chinese" : "cutname"} style={style}>
      <span className="one">{start}</span>
      {end[0]}
    </b>
  );
}
