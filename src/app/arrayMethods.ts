const methods = {
  toReversed<T>(this: T[]): T[] {
    return [...this].reverse();
  },
  toSorted<T>(this: T[], compare?: (a: T, b: T) => number): T[] {
    return [...this].sort(compare);
  },
  toSpliced<T>(this: T[], ...change: [number, number, ...T[]]): T[] {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with<T>(this: T[], index: number, item: T): T[] {
    return this.map((old, at) => (at === index ? item : old));
  },
};

// Chromium before version 110, Safari before 16 and Firefox before 115 lack these methods.
for (const [name, value] of Object.entries(methods))
  if (!(name in Array.prototype)) Object.defineProperty(Array.prototype, name, { value });
