import { useState } from "react";
import { usePointerDrag } from "#app/widgets/hooks/usePointerDrag";

interface LetterColumnProps {
  label: string;
  letters: string[];
  choose(place: number): void;
}

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/**
 * Column of letters, which are too small to tap. The user drags along them, and the current one is enlarged next to the
 * column.
 */
export function LetterColumn({ label, letters, choose }: LetterColumnProps) {
  const [at, setAt] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const go = (place: number) => {
    const next = Math.min(Math.max(place, 0), letters.length - 1);
    setAt(next);
    setHeld(true);
    choose(next);
  };
  const release = () => setHeld(false);
  const finger = usePointerDrag({
    move: (_, y) => go(Math.floor(y * letters.length)),
    step(key) {
      const step = STEPS[key];
      if (step) go(at + step);
      return Boolean(step);
    },
    lift: release,
    lose: release,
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
      aria-valuenow={at}
      aria-valuetext={letters[at]}
      {...finger}
    >
      {letters.map((letter, place) => (
        <span key={letter} className={isHeld && place === at ? "sel" : ""}>
          {letter.trim()}
          {isHeld && place === at && <b>{letter.trim()}</b>}
        </span>
      ))}
    </div>
  );
}
