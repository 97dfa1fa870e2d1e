import { useState } from "react";

/** Shows what is wrong with a field from when it is left until it is entered again. */
export function useFieldError(error: string) {
  const [left, setLeft] = useState(false);
  return { errorMsg: left ? error : "", onFocus: () => setLeft(false), onBlur: () => setLeft(true) };
}
