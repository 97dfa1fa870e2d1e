interface SegmentedControlProps {
  texts: readonly string[];
  /** Index of the selected text, `undefined` if none is selected. */
  selected: number | undefined;
  choose(index: number): void;
  /** Label for screen readers, if the row doesn't have one. */
  label?: string;
}

/** A segmented control: selects one of a few options with one tap, such as on or off, arm or disarm. */
export const SegmentedControl = ({ texts, selected, choose, label }: SegmentedControlProps) => (
  <span className="seg" role="group" aria-label={label}>
    {texts.map((text, index) => (
      <button
        type="button"
        key={text}
        className={index === selected ? "sel" : undefined}
        aria-pressed={index === selected}
        onClick={() => choose(index)}
      >
        {text}
      </button>
    ))}
  </span>
);
