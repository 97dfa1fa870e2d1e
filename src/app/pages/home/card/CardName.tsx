import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";

/** Names up to this length fit every card. */
const MAX_SHORT_LENGTH = 8;
/** The end that stays readable: a short last word, three characters of a long one, or two Chinese characters. */
const END = /(?<![!-~])[!-~]{1,5}$|[!-~]{3}$|[^ -~]{1,2}$/u;

/** A device's name in one line. If the name is too long for the card, CSS cuts it before its end: names often differ only there. */
export function CardName({ name }: { name: string }) {
  const end = getsActualStrLength(name) > MAX_SHORT_LENGTH && END.exec(name);
  if (!end) return <b className="one">{name}</b>;
  return (
    <b className="cutname">
      <span className="one">{name.slice(0, end.index)}</span>
      <span>{end[0]}</span>
    </b>
  );
}
