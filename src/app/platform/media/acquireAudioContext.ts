const contexts = new Map<number, { context: AudioContext; users: number }>();

interface SharedContext {
  context: AudioContext;
  /** Loads the worklets of this file. */
  load(file: string): Promise<void>;
  /** Releases the context, and ends the worklet that used it. */
  release(worklet?: AudioWorkletNode): void;
}

/**
 * Returns the shared audio context for this sample rate, to be used until `release` is called. An unused context is
 * suspended, not closed: browsers keep a closed one that has run a worklet in memory until the page is closed, and a
 * phone next to the door shows many calls.
 */
export function acquireAudioContext(rate: number): SharedContext {
  const shared = contexts.get(rate) ?? { context: new AudioContext({ sampleRate: rate }), users: 0 };
  contexts.set(rate, shared);
  const { context } = shared;
  shared.users++;
  void context.resume();
  return {
    context,
    async load(file) {
      try {
        await context.audioWorklet.addModule(file);
      } catch (error) {
        // A context never requests a file again after an error, so the next caller gets a new context.
        if (contexts.get(rate) === shared) contexts.delete(rate);
        throw error;
      }
    },
    release(worklet) {
      worklet?.port.postMessage("end");
      // An open port would keep the whole call in memory until the page is closed.
      worklet?.port.close();
      worklet?.disconnect();
      if (--shared.users === 0) void context.suspend();
    },
  };
}
