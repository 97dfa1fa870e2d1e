const pause = (time: number) => new Promise((done) => setTimeout(done, time));

const read = (path: string) => fetch(path, { priority: "low" });

/** Brings one file into the browser's cache, whatever the network does meanwhile. */
async function keep(file: string): Promise<void> {
  try {
    await (await read(file)).arrayBuffer();
  } catch {
    await pause(5000);
    await keep(file);
  }
}

async function keepAll(): Promise<void> {
  // The home that has just opened goes first.
  await pause(5000);
  const list = await read("/code.json");
  if (list.ok) for (const file of await list.json()) await keep(file);
}

keepAll().finally(close);
