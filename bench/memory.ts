import type { CDPSession, Page } from "playwright-core";

type Listener = (params: Record<string, unknown>) => void;

/** The page or a worker, as a DevTools target. */
interface Thread {
  ask(method: string, params?: object): Promise<Record<string, unknown>>;
  on(event: string, listener: Listener): void;
}

/** Returns the workers of a page. DevTools can reach them only through the page. */
async function workersOf(page: CDPSession): Promise<Thread[]> {
  const workers = new Map<string, Thread & { hear(message: string): void }>();
  page.on("Target.receivedMessageFromTarget", ({ sessionId, message }) => workers.get(sessionId)?.hear(message));
  page.on("Target.attachedToTarget", ({ sessionId }) => {
    const waiting: Listener[] = [];
    const listeners = new Map<string, Listener>();
    workers.set(sessionId, {
      ask(method, params = {}) {
        const answer = new Promise<Record<string, unknown>>((done) => waiting.push(done));
        const message = JSON.stringify({ id: waiting.length - 1, method, params });
        page.send("Target.sendMessageToTarget", { sessionId, message });
        return answer;
      },
      on: (event, listener) => void listeners.set(event, listener),
      hear(message) {
        const { id, result, method, params } = JSON.parse(message);
        if (method) listeners.get(method)?.(params);
        else waiting[id](result);
      },
    });
  });
  // The browser reports the running workers before its reply.
  await page.send("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: false, flatten: false });
  return [...workers.values()];
}

interface Snapshot {
  snapshot: { meta: { node_fields: string[] } };
  nodes: number[];
  strings: string[];
}

/**
 * Returns the size of all buffers (bytes), including the memory of compiled code such as SQLite's. The heap usage
 * excludes them. Read them from a heap snapshot: querying the objects themselves crashes current browsers.
 */
async function buffered({ ask, on }: Thread): Promise<number> {
  const chunks: string[] = [];
  on("HeapProfiler.addHeapSnapshotChunk", ({ chunk }) => chunks.push(chunk as string));
  await ask("HeapProfiler.takeHeapSnapshot");
  const { snapshot, nodes, strings }: Snapshot = JSON.parse(chunks.join(""));
  const fields = snapshot.meta.node_fields;
  const [name, size] = [fields.indexOf("name"), fields.indexOf("self_size")];
  const data = strings.indexOf("system / JSArrayBufferData");
  let sum = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (nodes[node + name] === data) sum += nodes[node + size];
  }
  return sum;
}

/** Returns the memory of a page and its workers (bytes) after a garbage collection. */
export async function memoryOf(page: Page): Promise<number> {
  const own = await page.context().newCDPSession(page);
  const main: Thread = {
    ask: (method, params) => own.send(method as "Runtime.evaluate", params as never) as never,
    on: (event, listener) => own.on(event as "Runtime.consoleAPICalled", listener as never),
  };
  let sum = 0;
  for (const thread of [main, ...(await workersOf(own))]) {
    await thread.ask("HeapProfiler.collectGarbage");
    sum += ((await thread.ask("Runtime.getHeapUsage")) as { usedSize: number }).usedSize + (await buffered(thread));
  }
  await own.detach();
  return sum;
}
