import { createContext } from "react";

/** Whether another screen or tab lies over this one: it keeps its state and paints again when it returns. */
export const CoveredContext = createContext(false);
