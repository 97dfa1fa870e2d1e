import { postToHost } from "./http";

/** Whether the router ran the order, and what it printed. Called once, unless it was given up. */
export type RouterDone = (ran: boolean, output: string) => void;

/** Has the host run one of its two orders on the home's router. */
function order(name: "read" | "save", values: Record<string, string>, done: RouterDone): () => void {
  const waiting = new AbortController();
  const { signal } = waiting;
  const exchange = async () => {
    const reply = await postToHost("/host/router", () => ({ body: JSON.stringify({ order: name, values }), signal }));
    return reply.json();
  };
  exchange().then(
    ({ ran, output }) => signal.aborted || done(ran, output),
    () => signal.aborted || done(false, ""),
  );
  return () => waiting.abort();
}

/** Reads the quick set-up; returns how to give up waiting. */
export const readQuickSetup = (done: RouterDone): (() => void) => order("read", {}, done);

/** Saves the quick set-up; `values` go by the names of the router's options. */
export const saveQuickSetup = (values: Record<string, string>, done: RouterDone): (() => void) =>
  order("save", values, done);
