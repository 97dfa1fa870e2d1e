interface ToggleProps {
  /** Label for screen readers. */
  label: string;
  isOn: boolean;
  onFlip(): void;
}

/** A toggle switch for the right end of a row. */
export const Toggle = ({ label, isOn, onFlip }: ToggleProps) => (
  <button
    type="button"
    role="switch"
    className={isOn ? "toggle on hit" : "toggle hit"}
    aria-label={label}
    aria-checked={isOn}
    onClick={onFlip}
  />
);
