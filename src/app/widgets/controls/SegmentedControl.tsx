interface EitherOrProps {
  texts: readonly string[];
  /** Index of the text that holds; none when it is another. */
  chosen: number | undefined;
  choose(index: number): void;
  /** Says what for, where the row beside it doesn't. */
  label?: string;
}

/** One of two, chosen at once: on or off, arm or disarm. */
export const SegmentedControl = ({ texts, chosen, choose, label }: EitherOrProps) => (
  <span className="seg" role="group" aria-label={label}>
    {texts.map((text, index) => (
      <button
        type="button"
        key={text}
        className={index === chosen ? "sel" : undefined}
        aria-pressed={index === chosen}
        onClick={() => choose(index)}
      >
        {text}
      </button>
    ))}
  </span>
);
