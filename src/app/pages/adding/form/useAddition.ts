import type { PageProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { type Asked, useRequest } from "#app/widgets/hooks/useRequest";

/** For a form: `add` sends what is new, and closes the form once the home has it. `cover` is to be drawn. */
export function useAddition({ navigator, route }: PageProps) {
  const { ask, cover } = useRequest();
  const add = (send: Asked["send"]) =>
    ask({
      title: appText("正在添加"),
      send,
      okToast: appText("添加设备成功"),
      done: () => navigator.remove(route),
    });
  return { add, cover };
}
