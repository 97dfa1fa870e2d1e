import { type RefObject, useEffect, useRef } from "react";

/** Returns a ref that is false once the page has closed, to ignore replies that arrive later. */
export function useIsMounted(): RefObject<boolean> {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
