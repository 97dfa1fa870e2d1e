import { Worker } from "node:worker_threads";

/** Of every 8 ms a slowed process runs 2. */
const [STOPPED, RUNNING] = [6, 2];

/** Sleeps without a timer of the bench, which is busy being the home. Runs in a thread of its own, so it stands alone. */
const hold = `
  const { workerData: { pid, stopped, running } } = require("node:worker_threads");
  const clock = new Int32Array(new SharedArrayBuffer(4));
  const tell = (signal) => {
    try {
      return process.kill(pid, signal);
    } catch (error) {
      if (error.code === "ESRCH") return false;
      throw error;
    }
  };
  while (tell("SIGSTOP")) {
    Atomics.wait(clock, 0, 0, stopped);
    tell("SIGCONT");
    Atomics.wait(clock, 0, 0, running);
  }`;

/**
 * Slows a process down to a quarter, with all its threads, as a slow phone would. Gives back how to end that. The process
 * may end before: browsers keep that of a closed page for a while.
 */
export function slowDown(pid: number): () => Promise<void> {
  const holder = new Worker(hold, { eval: true, workerData: { pid, stopped: STOPPED, running: RUNNING } });
  let isOver = false;
  holder.once("exit", () => {
    isOver = true;
  });
  return async () => {
    if (isOver) return;
    await holder.terminate();
    process.kill(pid, "SIGCONT");
  };
}
