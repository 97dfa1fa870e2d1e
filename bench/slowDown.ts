import { Worker } from "node:worker_threads";

/** Durations (ms) for which a slowed process is alternately stopped and running. */
const [STOPPED, RUNNING] = [6, 2];

/** Runs in a separate thread, because the main thread is busy with the demo home. It can't use this module's code. */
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
 * Slows down a process with all its threads to a quarter of its speed. Returns a function that ends this. The process
 * may exit earlier: browsers keep the process of a closed page for a short time.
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
