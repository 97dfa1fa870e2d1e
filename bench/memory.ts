import type { CDPSession, Page } from "playwright-core";

type Ask = (method: string, params?: object) => Promise<Record<string, unknown>>;

/** The workers of a page: DevTools reach them through the page alone. */
async function workersOf(page: CDPSession): Promise<Ask[]> {
  const workers: Ask[] = [];
  const waiting = new Map<number, (result: Record<string, unknown>) => void>();
  let count = 0;
  page.on("Target.receivedMessageFromTarget", ({ message }) => {
    const { id, result } = JSON.parse(message);
    waiting.get(id)?.(result);
  });
  page.on("Target.attachedToTarget", ({ sessionId }) => {
    workers.push((method, params = {}) => {
      const id = ++count;
      const answer = new Promise<Record<string, unknown>>((done) => waiting.set(id, done));
      page.send("Target.sendMessageToTarget", { sessionId, message: JSON.stringify({ id, method, params }) });
      return answer;
    });
  });
  // Those that run are reported before the answer.
  await page.send("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: false, flatten: false });
  return workers;
}

/** What compiled code, such as SQLite's, has taken for itself: no heap counts it. */
async function compiledMemory(worker: Ask): Promise<number> {
  const { result: prototype } = (await worker("Runtime.evaluate", {
    expression: "WebAssembly.Memory.prototype",
  })) as { result: { objectId: string } };
  const { objects } = (await worker("Runtime.queryObjects", { prototypeObjectId: prototype.objectId })) as {
    objects: { objectId: string };
  };
  const { result: sum } = (await worker("Runtime.callFunctionOn", {
    objectId: objects.objectId,
    functionDeclaration: "function () { return this.reduce((sum, { buffer }) => sum + buffer.byteLength, 0); }",
    returnByValue: true,
  })) as { result: { value: number } };
  return sum.value;
}

/** Bytes that a page and its workers hold after a collection. */
export async function memoryOf(page: Page): Promise<number> {
  const own = await page.context().newCDPSession(page);
  const threads: Ask[] = [(method, params) => own.send(method as "Runtime.evaluate", params as never) as never];
  threads.push(...(await workersOf(own)));
  let sum = 0;
  for (const ask of threads) {
    await ask("HeapProfiler.collectGarbage");
    sum += ((await ask("Runtime.getHeapUsage")) as { usedSize: number }).usedSize + (await compiledMemory(ask));
  }
  await own.detach();
  return sum;
}
