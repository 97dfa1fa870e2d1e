import { useEffect, useEffectEvent, useState } from "react";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";

const POLL_INTERVAL_MS = 10_000;
const MAX_DURATION_MS = 300_000;

/** Shows a loading overlay while a camera formats its card. Polls the camera, which doesn't report the end itself. */
export function useFormatting(whenReady: (onReady: () => void) => void) {
  const [isFormatting, setFormatting] = useState(false);
  const callWhenReady = useEffectEvent(whenReady);
  useEffect(() => {
    if (!isFormatting) return;
    let isEnded = false;
    const checkCard = () =>
      callWhenReady(() => {
        if (isEnded) return;
        end();
        toastShow(appText("SD卡初始化成功！"));
      });
    const end = () => setFormatting(false);
    const interval = setInterval(checkCard, POLL_INTERVAL_MS);
    const timeout = setTimeout(end, MAX_DURATION_MS);
    return () => {
      isEnded = true;
      clearInterval(interval);
      clearTimeout(timeout);
    };
  }, [isFormatting]);
  return {
    follow: () => setFormatting(true),
    formatting: <LoadingView isShow={isFormatting} title={appText("格式化中")} isDismissible />,
  };
}
