import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import {
  closeUDP,
  type DiscoveryReply,
  gatewayKeyOf,
  initCreateSocket,
  sendUDPMessage,
} from "#app/communication/command/gatewayConnection";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

const SEARCH_TIMEOUT_MS = 8000;

interface GatewaySearch {
  /** The latest reply of each gateway, the newest last. */
  localGatewayList: DiscoveryReply[];
  /** State of the last search; "idle" before the first one. */
  state: "idle" | "searching" | "found" | "none";
  search(): void;
}

/** Finds the gateways in the home's network. Accepts late replies as long as the screen is open. */
export function useGatewaySearch(): GatewaySearch {
  const [localGatewayList, setList] = useState<DiscoveryReply[]>([]);
  const [state, setState] = useState<GatewaySearch["state"]>("idle");
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isSocketClosed = useRef(false);

  const listen = () =>
    initCreateSocket(
      (_, reply) => {
        clearTimeout(timer.current);
        const isDifferent = (known: DiscoveryReply) => gatewayKeyOf(known) !== gatewayKeyOf(reply);
        setList((list) => [...list.filter(isDifferent), reply]);
        setState("found");
      },
      () => {
        clearTimeout(timer.current);
        setList([]);
        setState("none");
      },
    );

  useOnMount(() => {
    listen();
    return () => {
      clearTimeout(timer.current);
      closeUDP();
    };
  });
  useAppEvent("wifi_state_change", (wifi) => {
    if (wifi === "disable") {
      closeUDP();
      isSocketClosed.current = true;
    } else if (wifi === "enable" && isSocketClosed.current) {
      isSocketClosed.current = false;
      listen();
    }
  });

  const search = () => {
    if (isSocketClosed.current) {
      toastShow(appText("请检查您的网络"));
      return;
    }
    setList([]);
    setState("searching");
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setState("none"), SEARCH_TIMEOUT_MS);
    sendUDPMessage();
  };
  return { localGatewayList, state, search };
}
