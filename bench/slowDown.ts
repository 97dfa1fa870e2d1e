import { Worker } from "node:worker_threads";

/** Of every 8 ms a slowed process runs 2. */
const [STOPPED, RUNNING] = [6, 2];

/** Sleeps without a timer of the bench, which is busy being the home. Runs in a thread of its own, so it stands alone. */
const hold = `
  const { workerData: { pid, stopped, running } } = require("node:worker_threads");
  const clock = new Int32Array(new SharedArrayBuffer(4));
  for (;;) {
    process.kill(pid, "SIGSTOP");
    Atomics.wait(clock, 0, 0, stopped);
    process.kill(pid, "SIGCONT");
    Atomics.wait(clock, 0, 0, running);
  }`;

/** Slows a process down to a quarter, with all its threads, as a slow phone would. Gives back how to end that. */
export function slowDown(pid: number): () => Promise<void> {
  const holder = new Worker(hold, { eval: true, workerData: { pid, stopped: STOPPED, running: RUNNING } });
  return async () => {
    await holder.terminate();
    process.kill(pid, "SIGCONT");
  };
}
