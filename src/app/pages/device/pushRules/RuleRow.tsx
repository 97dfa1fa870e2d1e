import { WRITE_DELAY_MS } from "#app/pages/device/updateDeviceField";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { type AlarmConfigItem, isRuleOn, ruleTitle } from "./alarmConfig";
import { changeRules } from "./changeRules";

interface RuleRowProps {
  rule: AlarmConfigItem;
  index: number;
  deviceKey: string;
  sendRequest(request: PageRequest): void;
  edit(): void;
}

export function RuleRow({ rule, index, deviceKey, sendRequest, edit }: RuleRowProps) {
  const { draggedValue, drag, release, drop } = useDragFreeze<boolean, AlarmConfigItem>(rule, JSON.stringify(rule));
  const title = ruleTitle(rule);
  const turnsOn = !(draggedValue ?? isRuleOn(rule));
  const flip = () => {
    drag(turnsOn);
    release(turnsOn);
    const next = { ...rule, switch: turnsOn ? "on" : "off" };
    sendRequest({
      delay: WRITE_DELAY_MS,
      send: (ok, fail) => changeRules(deviceKey, { old: rule, index, next }, ok, fail),
      okToast: appText(turnsOn ? "设置已打开" : "设置已关闭"),
      failed: () => drop(turnsOn),
    });
  };
  return (
    <div className="row">
      <button type="button" className="edit" onClick={edit}>
        <Picture name="u332" size={35} />
        <span className="one">{title}</span>
      </button>
      <Toggle label={title} isOn={!turnsOn} onFlip={flip} />
    </div>
  );
}
