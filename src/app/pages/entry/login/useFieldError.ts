import { useState } from "react";

/** Shows a field's error when the user leaves the field, until it gets the focus again. */
export function useFieldError(error: string) {
  const [isLeft, setIsLeft] = useState(false);
  return { errorMsg: isLeft ? error : "", onFocus: () => setIsLeft(false), onBlur: () => setIsLeft(true) };
}
