import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { getClassInfo } from "#app/communication/requests/DeviceRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { Storage } from "#app/model/Storage";
import { useOnMountBeforePaint } from "./useOnMountBeforePaint";
import { useRequest } from "./useRequest";

/** The account's energy classes: loaded on mount, `undefined` until then. A failed request changes nothing. */
export function useEnergyClasses(onLoaded?: (classes: string[]) => void, title?: string) {
  const [classes, setClasses] = useState<string[]>();
  const { sendRequest, loadingOverlay } = useRequest();

  const read = () =>
    sendRequest<ReplyOf<typeof getClassInfo>>({
      title,
      isDismissible: true,
      send: (ok, fail) => getClassInfo({}, ok, fail),
      failToast: "",
      done({ tagList }) {
        if (!Array.isArray(tagList)) return;
        const names = tagList.filter((name) => typeof name === "string");
        Storage.save("tagList", JSON.stringify(names));
        setClasses(names);
        onLoaded?.(names);
      },
    });
  useOnMountBeforePaint(() => {
    // Only the cloud replies to this request.
    if (isCloudLogin()) read();
  });
  return { classes, setClasses, read, sendRequest, loadingOverlay };
}
