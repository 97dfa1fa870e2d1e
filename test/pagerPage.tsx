import { useState } from "react";
import { createRoot } from "react-dom/client";
import { Pager } from "#app/widgets/frames/Pager";

/** The pages that the pager has reported, and a function that changes the page. */
export interface PagerWindow {
  turns: number[];
  go(at: number): void;
}
const own = window as unknown as PagerWindow;
own.turns = [];

function Page() {
  const [at, setAt] = useState(1);
  own.go = setAt;
  const turn = (next: number) => {
    own.turns.push(next);
    setAt(next);
  };
  return (
    <Pager at={at} onTurn={turn} pageWidth={location.hash ? 280 : undefined}>
      {["one", "two", "three", "four"].map((name) => (
        <button type="button" key={name} style={{ width: "100%", height: 280 }}>
          {name}
        </button>
      ))}
    </Pager>
  );
}

createRoot(document.body.appendChild(document.createElement("main"))).render(<Page />);
