import { createRoot } from "react-dom/client";
import { App } from "./App";
import { applyStyles } from "./base/GlobalStyles";
import "./look/look.css";

// Every feature folder brings the names of its own screens.
import.meta.glob("./pages/**/screens.ts", { eager: true });

export function start(root: HTMLElement): void {
  applyStyles(document.documentElement);
  createRoot(root).render(<App />);
}
