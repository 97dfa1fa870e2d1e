import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { type AskOptions, useRequest } from "#app/widgets/hooks/useRequest";

/** For a form: `add` sends the request and closes the form after a success. Render `cover`, the loading overlay. */
export function useAddDevice(navigator: Navigator) {
  const { ask, cover } = useRequest();
  const add = (send: AskOptions["send"]) =>
    ask({
      title: appText("正在添加"),
      send,
      okToast: appText("添加设备成功"),
      done: () => navigator.pop(),
    });
  return { add, cover };
}
