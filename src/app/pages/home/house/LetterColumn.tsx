import { useState } from "react";
import { usePointerDrag } from "#app/widgets/hooks/usePointerDrag";

interface LetterColumnProps {
  label: string;
  letters: string[];
  choose(index: number): void;
}

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/**
 * Column of letters, which are too small to tap. The user drags along them, and the current one is enlarged next to the
 * column.
 */
export function LetterColumn({ label, letters, choose }: LetterColumnProps) {
  const [selectedIndex, setSelectedIndex] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const selectLetter = (index: number) => {
    const newIndex = Math.min(Math.max(index, 0), letters.length - 1);
    setSelectedIndex(newIndex);
    setHeld(true);
    choose(newIndex);
  };
  const release = () => setHeld(false);
  const dragHandlers = usePointerDrag({
    move: (_, y) => selectLetter(Math.floor(y * letters.length)),
    step(key) {
      const step = STEPS[key];
      if (step) selectLetter(selectedIndex + step);
      return Boolean(step);
    },
    release: release,
    cancel: release,
  });
  return (
    <div
      className="letters"
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-orientation="vertical"
      aria-valuemin={0}
      aria-valuemax={letters.length - 1}
      aria-valuenow={selectedIndex}
      aria-valuetext={letters[selectedIndex]}
      {...dragHandlers}
    >
      {letters.map((letter, index) => (
        <span key={letter} className={isHeld && index === selectedIndex ? "sel" : ""}>
          {letter.trim()}
          {isHeld && index === selectedIndex && <b>{letter.trim()}</b>}
        </span>
      ))}
    </div>
  );
}
