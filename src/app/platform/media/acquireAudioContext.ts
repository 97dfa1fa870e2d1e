const contexts = new Map<number, { context: AudioContext; users: number }>();

interface SharedContext {
  context: AudioContext;
  /** Has it know the worklets of this file. */
  load(file: string): Promise<void>;
  /** Ends the worklet that ran there. */
  leave(worklet?: AudioWorkletNode): void;
}

/**
 * Lends the context of this rate until `leave` is called. There is one, which rests while nobody uses it: browsers keep a
 * closed one that has run a worklet for as long as the page is open, and a phone by the door shows many calls.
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
        // It would never ask for that file again: the next talk gets another one.
        if (contexts.get(rate) === shared) contexts.delete(rate);
        throw error;
      }
    },
    leave(worklet) {
      worklet?.port.postMessage("end");
      // Open, it would hold the whole talk as long as the page is there.
      worklet?.port.close();
      worklet?.disconnect();
      if (--shared.users === 0) void context.suspend();
    },
  };
}
