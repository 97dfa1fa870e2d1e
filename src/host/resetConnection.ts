import type { Socket } from "node:net";

/**
 * Ends a connection together with all that waits on it. Merely closed, it would still deliver that once its network
 * returns, when nobody wants it any more; one that is only coming about is reset after it has done so.
 */
export const resetConnection = (line: Socket): void => void (line.connecting ? line.destroy() : line.resetAndDestroy());
