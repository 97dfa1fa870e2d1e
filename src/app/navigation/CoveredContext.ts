import { createContext } from "react";

/** Whether another screen or tab covers this one. It keeps its state, and renders again when it is uncovered. */
export const CoveredContext = createContext(false);
