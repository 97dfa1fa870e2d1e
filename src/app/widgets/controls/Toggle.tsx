interface ToggleProps {
  /** Says what is switched, where no text beside it is its label. */
  label: string;
  isOn: boolean;
  onFlip(): void;
}

/** The switch at the right end of a row. */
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
