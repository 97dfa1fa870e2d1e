import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { MAX_RULES, rulesOf } from "./alarmConfig";
import { openAlarmConfig } from "./openAlarmConfig";
import { RuleRow } from "./RuleRow";
import "./pushRules.css";

/** Rules for push notifications about the temperature of a thermostat. */
export function AlarmConfigListView({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey } = deviceData;
  const { sendRequest, loadingOverlay } = useRequest();
  const rules = rulesOf(deviceData);
  const commonInputs = { deviceAlarmConfig: rules, deviceKey };
  return (
    <div className="rows pushrules">
      <div className="row">
        <span className="one">{appText("温度推送设置")}</span>
        {isCloudLogin() && rules.length < MAX_RULES && (
          <button
            type="button"
            className="add hit"
            aria-label={appText("添加")}
            onClick={() => openAlarmConfig(navigator, { typeInfo: 0, fun: {}, ...commonInputs })}
          >
            <Picture name="common_add_round" />
          </button>
        )}
      </div>
      {rules.map((rule, index) => (
        <RuleRow
          key={index}
          rule={rule}
          index={index}
          deviceKey={deviceKey}
          sendRequest={sendRequest}
          edit={() => openAlarmConfig(navigator, { typeInfo: 1, fun: { ...rule.function }, index, ...commonInputs })}
        />
      ))}
      {loadingOverlay}
    </div>
  );
}
