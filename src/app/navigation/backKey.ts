/** Returns whether it handled the key. */
export type BackHandler = () => boolean;

const handlers: BackHandler[] = [];

/** Adds a handler, which is called before all earlier ones. Returns a function that removes it. */
export function addBackHandler(handler: BackHandler): () => void {
  const entry = () => handler();
  handlers.push(entry);
  return () => {
    const index = handlers.indexOf(entry);
    if (index >= 0) handlers.splice(index, 1);
  };
}

/** Calls the handlers, newest first, until one has handled the key. */
export const pressBackKey = (): boolean => handlers.toReversed().some((handler) => handler());
