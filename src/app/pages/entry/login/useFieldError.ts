import { useState } from "react";

/** Shows a field's error when the user leaves the field, until it gets the focus again. */
export function useFieldError(error: string) {
  const [left, setLeft] = useState(false);
  return { errorMsg: left ? error : "", onFocus: () => setLeft(false), onBlur: () => setLeft(true) };
}
