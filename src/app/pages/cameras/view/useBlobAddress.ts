import { useEffect, useState } from "react";

/** Returns an object URL for a file, which is revoked afterwards. */
export function useBlobAddress(file: Blob): string | undefined {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const own = URL.createObjectURL(file);
    setAddress(own);
    return () => URL.revokeObjectURL(own);
  }, [file]);
  return address;
}
