import { postToHost } from "./http";

/** Called once with whether the router has run the command, and its output. Not called after an abort. */
export type RouterDone = (ran: boolean, output: string) => void;

/** Makes the host run one of its two commands on the home's router. Returns a function that aborts the request. */
function runOnRouter(name: "read" | "save", values: Record<string, string>, done: RouterDone): () => void {
  const controller = new AbortController();
  const { signal } = controller;
  const exchange = async () => {
    const reply = await postToHost("/host/router", () => ({ body: JSON.stringify({ order: name, values }), signal }));
    return reply.json();
  };
  exchange().then(
    ({ ran, output }) => signal.aborted || done(ran, output),
    () => signal.aborted || done(false, ""),
  );
  return () => controller.abort();
}

/** Reads the router's quick setup. Returns a function that aborts the request. */
export const readQuickSetup = (done: RouterDone): (() => void) => runOnRouter("read", {}, done);

/** Saves the router's quick setup. `values` has the router's option names as keys. */
export const saveQuickSetup = (values: Record<string, string>, done: RouterDone): (() => void) =>
  runOnRouter("save", values, done);
