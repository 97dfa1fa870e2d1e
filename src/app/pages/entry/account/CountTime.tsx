import { appText } from "#app/translation/appText";
import { useCountdown } from "#app/widgets/hooks/useCountdown";

interface CountTimeProps {
  /** Duration of the countdown (s). */
  timeLeft?: number;
  /** Whether a tap may start the countdown. */
  clickable: boolean;
  /** Called on every tap, except during a countdown. */
  callBack(): void;
  timingEnd?(): void;
}

/** Button to request a code. It then shows the seconds until another one can be requested. */
export function CountTime({ timeLeft = 0, clickable, callBack, timingEnd }: CountTimeProps) {
  const { left, start } = useCountdown(0, timingEnd);
  const press = () => {
    if (clickable) start(timeLeft > 0 ? timeLeft : 5);
    callBack();
  };
  return (
    <button type="button" className="code hit" disabled={left !== undefined} onClick={press}>
      {left === undefined ? appText("获取验证码") : `${left}${appText("  秒")}`}
    </button>
  );
}
