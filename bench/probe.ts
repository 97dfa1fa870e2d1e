/** Measurements and methods of the probe, available inside the page. */
interface Probe {
  /** Time from sending each command until its reply arrives (ms). */
  answers: number[];
  /** Time from each report of the watched device to the end of the frame that shows it (ms). */
  repaints: number[];
  /** Time from each touch to the end of the frame that shows its effect (ms). */
  touches: number[];
  /** When the awaited card was shown (ms since the page was opened). */
  shown?: number;
  /** Measures `repaints` for the device with this key, on the card with this label. */
  watch(label: string, deviceKey: string): void;
  /** Later touches are measured until the label that contains this text changes; by default, until the next frame. */
  expect(label?: string): void;
  /** The next touch is measured until an element that matches this selector appears. */
  expectNew(selector: string): void;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

/** Key in the session storage for the label of the card that the next page load waits for. */
export const AWAITED_CARD_KEY = "awaited";

/** Runs in the page before its own code, and observes the WebSocket to the broker. */
export function installProbe(awaited: string): void {
  const label = sessionStorage.getItem(awaited);
  const sent = new Map<string, number>();
  const text = new TextDecoder();
  const serial = (message: string) => /"sno":"([^"]+)"/.exec(message)?.[1];
  let watched = "nothing";
  let arrived = 0;
  let touched = 0;
  let expected: MutationObserver | undefined;

  // A message posted at the start of a frame is received after the frame has been painted.
  const painted: (() => void)[] = [];
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => {
    for (const done of painted.splice(0)) done();
  };
  const frame = () => {
    requestAnimationFrame(frame);
    port2.postMessage(0);
  };
  requestAnimationFrame(frame);

  // The time when the browser received the touch, even if the page was too busy to handle it.
  addEventListener("touchstart", ({ timeStamp }) => (touched = timeStamp), { capture: true, passive: true });
  const showTouch = () => {
    const from = touched;
    touched = 0;
    if (from) painted.push(() => probe.touches.push(performance.now() - from));
  };
  addEventListener("click", () => !expected && requestAnimationFrame(showTouch), { capture: true });

  const probe: Probe = {
    answers: [],
    repaints: [],
    touches: [],
    watch(name, deviceKey) {
      watched = deviceKey;
      const card = document.querySelector(`[aria-label*="${name}"]`)!.closest(".card")!;
      new MutationObserver(() => {
        if (!arrived) return;
        const from = arrived;
        arrived = 0;
        painted.push(() => probe.repaints.push(performance.now() - from));
      }).observe(card, { subtree: true, childList: true, attributes: true, characterData: true });
    },
    expect(name) {
      expected?.disconnect();
      expected = undefined;
      if (!name) return;
      expected = new MutationObserver(showTouch);
      expected.observe(document.querySelector(`[aria-label*="${name}"]`)!, { attributeFilter: ["aria-label"] });
    },
    expectNew(selector) {
      expected?.disconnect();
      expected = new MutationObserver((_, observer) => {
        if (!document.querySelector(selector)) return;
        observer.disconnect();
        showTouch();
      });
      expected.observe(document, { subtree: true, childList: true });
    },
  };
  window.probe = probe;

  window.WebSocket = class extends WebSocket {
    constructor(url: string | URL, protocols?: string | string[]) {
      super(url, protocols);
      this.addEventListener("message", ({ data }) => {
        const now = performance.now();
        const message = text.decode(data);
        if (message.includes(watched)) arrived = now;
        const left = sent.get(serial(message) ?? "");
        if (left) probe.answers.push(now - left);
      });
    }
    override send(data: ArrayBuffer): void {
      const sno = serial(text.decode(data));
      if (sno) sent.set(sno, performance.now());
      super.send(data);
    }
  };

  const first = new MutationObserver(() => {
    if (!document.querySelector(`[aria-label*="${label}"]`)) return;
    first.disconnect();
    painted.push(() => {
      probe.shown = performance.now();
    });
  });
  if (label) first.observe(document, { subtree: true, childList: true, attributes: true });
}
