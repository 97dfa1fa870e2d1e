const contexts = new Map<number, { context: AudioContext; users: number }>();

/**
 * Lends the context of this rate until `leave` is called. There is one, which rests while nobody uses it: browsers keep a
 * closed one that has run a worklet for as long as the page is open, and a phone by the door shows many calls.
 */
export function shareContext(rate: number): { context: AudioContext; leave(): void } {
  const shared = contexts.get(rate) ?? { context: new AudioContext({ sampleRate: rate }), users: 0 };
  contexts.set(rate, shared);
  const { context } = shared;
  shared.users++;
  void context.resume();
  return {
    context,
    leave() {
      if (--shared.users === 0) void context.suspend();
    },
  };
}
