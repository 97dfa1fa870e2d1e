import { useEffect, useEffectEvent, useState } from "react";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";

const STEP = 10_000;
const LONGEST = 300_000;

/** Shows a loading overlay while a camera formats its card. Polls the camera, which doesn't report the end itself. */
export function useFormatting(whenReady: (tell: () => void) => void) {
  const [isFormatting, setFormatting] = useState(false);
  const ask = useEffectEvent(whenReady);
  useEffect(() => {
    if (!isFormatting) return;
    let isOver = false;
    const look = () =>
      ask(() => {
        if (isOver) return;
        end();
        toastShow(appText("SD卡初始化成功！"));
      });
    const end = () => setFormatting(false);
    const poll = setInterval(look, STEP);
    const limit = setTimeout(end, LONGEST);
    return () => {
      isOver = true;
      clearInterval(poll);
      clearTimeout(limit);
    };
  }, [isFormatting]);
  return {
    follow: () => setFormatting(true),
    formatting: <LoadingView isShow={isFormatting} title={appText("格式化中")} isPassing />,
  };
}
