/** Shares `count` slots fairly: a client gets another one only while it holds fewer than are free. */
export function createSlotPool(count: number) {
  const taken = new Map<string, number>();
  let free = count;

  /** Takes a slot and returns a function to release it, `undefined` if there is none for this client. */
  return (client = ""): (() => void) | undefined => {
    const held = taken.get(client) ?? 0;
    if (held >= free) return undefined;
    taken.set(client, held + 1);
    free--;
    return () => {
      const remaining = taken.get(client)! - 1;
      if (remaining > 0) taken.set(client, remaining);
      else taken.delete(client);
      free++;
    };
  };
}
