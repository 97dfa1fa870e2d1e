/** Answers whether it handled the key. */
export type BackHandler = () => boolean;

const handlers: BackHandler[] = [];

/** The newest handler is asked first. Gives back how to remove it. */
export function addBackHandler(handler: BackHandler): () => void {
  const own = () => handler();
  handlers.push(own);
  return () => {
    const place = handlers.indexOf(own);
    if (place >= 0) handlers.splice(place, 1);
  };
}

/** Asks one handler after the other until one has handled the key. */
export const pressBackKey = (): boolean => handlers.toReversed().some((handler) => handler());
