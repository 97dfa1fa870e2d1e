/** Shares `count` slots fairly: a client gets another one only while it holds fewer than are free. */
export function createSlotPool(count: number) {
  const taken = new Map<string, number>();
  let free = count;

  /** Takes a slot and returns a function to release it, `undefined` if there is none for this client. */
  return (who = ""): (() => void) | undefined => {
    const own = taken.get(who) ?? 0;
    if (own >= free) return undefined;
    taken.set(who, own + 1);
    free--;
    return () => {
      const left = taken.get(who)! - 1;
      if (left > 0) taken.set(who, left);
      else taken.delete(who);
      free++;
    };
  };
}
