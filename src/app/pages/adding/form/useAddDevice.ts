import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { type PageRequest, useRequest } from "#app/widgets/hooks/useRequest";

/** For a form: `add` sends the request and closes the form after a success. Render `loadingOverlay`. */
export function useAddDevice(navigator: Navigator) {
  const { sendRequest, loadingOverlay } = useRequest();
  const add = (send: PageRequest["send"]) =>
    sendRequest({
      title: appText("正在添加"),
      send,
      okToast: appText("添加设备成功"),
      done: () => navigator.pop(),
    });
  return { add, loadingOverlay };
}
