/** Calls `send` with 0, 1, 2 … `rate` times per second, and catches up after a delay. Returns a stop function. */
export function startTicker(rate: number, send: (at: number) => void): () => void {
  const start = Date.now();
  let next = 0;
  const catchUp = () => {
    while (next * 1000 <= (Date.now() - start) * rate) send(next++);
  };
  const timer = setInterval(catchUp, 500 / rate);
  catchUp();
  return () => clearInterval(timer);
}
