/** Returns whether it handled the key. */
export type BackHandler = () => boolean;

const handlers: BackHandler[] = [];

/** Adds a handler, which is called before all earlier ones. Returns a function that removes it. */
export function addBackHandler(handler: BackHandler): () => void {
  const own = () => handler();
  handlers.push(own);
  return () => {
    const place = handlers.indexOf(own);
    if (place >= 0) handlers.splice(place, 1);
  };
}

/** Calls the handlers, newest first, until one has handled the key. */
export const pressBackKey = (): boolean => handlers.toReversed().some((handler) => handler());
