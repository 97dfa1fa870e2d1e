/** Shares out so many places: nobody takes more of them than are left to the others. */
export function createSlotPool(count: number) {
  const taken = new Map<string, number>();
  let free = count;

  /** Takes a place and gives the way to leave it; nothing when there is none for this one. */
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
