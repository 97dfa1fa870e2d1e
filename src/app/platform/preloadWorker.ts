const pause = (time: number) => new Promise((done) => setTimeout(done, time));

const read = (path: string) => fetch(path, { priority: "low" });

/** Loads a file into the browser's cache, and retries until that succeeds. */
async function cacheFile(file: string): Promise<void> {
  try {
    await (await read(file)).arrayBuffer();
  } catch {
    await pause(5000);
    await cacheFile(file);
  }
}

async function cacheAllFiles(): Promise<void> {
  // Let the home load first.
  await pause(5000);
  const list = await read("/code.json");
  if (list.ok) for (const file of await list.json()) await cacheFile(file);
}

cacheAllFiles().finally(close);
