/** What the probe offers inside the page. */
export interface Probe {
  /** Milliseconds from each command's leaving the page to its answer's arrival. */
  answers: number[];
  /** Milliseconds from a report's arrival to the end of the frame that shows it. */
  repaints: number[];
  /** When the first card stood on screen, counted from the opening of the page. */
  firstCard?: number;
  /** Watches one card, or nothing. */
  watch(label: string | undefined): void;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

/** Runs in the page before its own code, and listens where the broker's bytes pass. */
export function installProbe(): void {
  const sent = new Map<string, number>();
  let arrived = 0;
  let watched: MutationObserver | undefined;
  const text = new TextDecoder();
  const serial = (data: unknown) => /"sno":"([^"]+)"/.exec(text.decode(data as BufferSource))?.[1];
  /** After the frame that is being made now has been painted. */
  const afterPaint = (done: () => void) =>
    requestAnimationFrame(() => {
      const channel = new MessageChannel();
      channel.port1.onmessage = done;
      channel.port2.postMessage(0);
    });

  const probe: Probe = {
    answers: [],
    repaints: [],
    watch(label) {
      watched?.disconnect();
      const card = document.querySelector(`[aria-label^="${label}"]`)?.closest(".card");
      if (!card) return;
      watched = new MutationObserver(() => {
        if (!arrived) return;
        const from = arrived;
        arrived = 0;
        const channel = new MessageChannel();
        channel.port1.onmessage = () => probe.repaints.push(performance.now() - from);
        channel.port2.postMessage(0);
      });
      watched.observe(card, { subtree: true, childList: true, attributes: true, characterData: true });
    },
  };
  window.probe = probe;

  window.WebSocket = class extends WebSocket {
    constructor(url: string | URL, protocols?: string | string[]) {
      super(url, protocols);
      this.addEventListener("message", ({ data }) => {
        const now = performance.now();
        arrived = now;
        const sno = data instanceof ArrayBuffer ? serial(data) : undefined;
        const left = sno === undefined ? undefined : sent.get(sno);
        if (left !== undefined) probe.answers.push(now - left);
      });
    }
    override send(data: string | ArrayBufferLike | Blob | ArrayBufferView): void {
      const sno = typeof data === "string" || data instanceof Blob ? undefined : serial(data);
      if (sno) sent.set(sno, performance.now());
      super.send(data as ArrayBuffer);
    }
  };

  const first = new MutationObserver(() => {
    if (!document.querySelector(".card")) return;
    first.disconnect();
    afterPaint(() => {
      probe.firstCard = performance.now();
    });
  });
  first.observe(document, { subtree: true, childList: true });
}
