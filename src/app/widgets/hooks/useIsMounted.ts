import { type RefObject, useEffect, useRef } from "react";

/** Whether the page is still there: an answer that comes after it has closed finds `current` false. */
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
