import { useEffect, useRef } from "react";
import { emit } from "#app/base/events";
import type { Id } from "#app/base/records";
import { bindGateway } from "#app/communication/requests/DeviceRequests";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { retryWithDelays } from "./retryWithDelays";

export interface BindGatewayBody {
  sn: string;
  houseId?: Id | undefined;
  alias: string;
  /** 1 if the gateway replaces another one. */
  flag: 1 | null;
  deviceKey: string;
}

/** Binds a gateway to the house. Render `loadingOverlay`. Leaving the page cancels the request. */
export function useBindGateway() {
  const { sendRequest, ...request } = useRequest();
  const cancel = useRef(() => {});
  useEffect(() => () => cancel.current(), []);

  const bind = (body: BindGatewayBody, delays: readonly number[], closePage: () => void) =>
    sendRequest({
      title: appText("正在添加"),
      isDismissible: true,
      send(ok, fail) {
        cancel.current = retryWithDelays(delays, (bound, failed) => bindGateway(body, bound, failed), ok, fail);
      },
      okToast: appText("添加成功"),
      done() {
        // The page that started the replacement is below this one and listens to this event.
        if (body.flag) emit("replace", { mType: "0", mDeviceKey: body.deviceKey });
        closePage();
      },
    });
  return { bind, ...request };
}
