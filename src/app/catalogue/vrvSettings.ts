import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { DeviceType } from "#app/base/DeviceType";
import type { DialogField, NumberSettings } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import { appText } from "#app/translation/appText";
import { AirConfigGatewayData } from "./AirConfigGatewayData";
import type { EditedRecord } from "./kindGroups";

const forbidden = { pattern: /\D/, error: appText("只能输入数字") };

const interval: DialogField = {
  key: "collection_interval",
  label: appText("采集间隔:\n  100ms"),
  placeholder: appText("采集间隔0到240"),
  read: integerParser(0, 240),
  error: appText("采集间隔范围 0~240"),
  maxLength: 3,
};

const address = (key: string, label: string, placeholder: string, error: string): DialogField => ({
  key,
  label,
  placeholder,
  read: integerParser(0, 255),
  error,
  maxLength: 3,
});

const gateway: NumberSettings = {
  title: appText("请输入网关地址采集间隔"),
  fields: [
    address("aircon_gateway_id", appText("网关地址:"), appText("网关地址为0到255"), appText("网关地址范围 0~255")),
    interval,
  ],
  forbidden,
};

const OUTDOOR = appText("最大最小外机号范围 0~255");
const INDOOR = appText("最大最小内机号范围 0~255");

const controller: NumberSettings = {
  title: appText("设置"),
  fields: [
    interval,
    address("max_outdoor_aircon_addr", appText("最大外机:"), appText("最大外机号不大于255"), OUTDOOR),
    address("min_outdoor_aircon_addr", appText("最小外机:"), appText("最小外机号不小于0"), OUTDOOR),
    address("max_aircon_addr", appText("最大内机:"), appText("最大内机号不大于255"), INDOOR),
    address("min_aircon_addr", appText("最小内机:"), appText("最小内机号不小于0"), INDOOR),
  ],
  forbidden,
  check(values) {
    if (values["max_aircon_addr"] < values["min_aircon_addr"]) return appText("最大内机号不能小于最小内机号");
    const isReversed = values["max_outdoor_aircon_addr"] < values["min_outdoor_aircon_addr"];
    return isReversed ? appText("最大外机号不能小于最小外机号") : undefined;
  },
  extraFields: { aircon_gateway_id: 1 },
  event: "commonVrvConfig",
};

/**
 * Returns the dialog for the address settings of a VRV master, which it needs before units can be added. `undefined`
 * for other devices.
 */
export function vrvSettings({ deviceType, sn }: EditedRecord): NumberSettings | undefined {
  if (deviceType === DeviceType.TYPE_VRV_AIR_DEVICE) return gateway;
  if (deviceType !== DeviceType.TYPE_COMMON_VRV_CONDITION_CONTROLLER) return undefined;
  const { selectGatewayList_2, selectGatewayList_5 } = AirConfigGatewayData;
  const drivesAll = appDeviceSn.CommonVRVConditionControlArray_special.has(typeCodeOf(sn));
  const makes = drivesAll ? selectGatewayList_5 : selectGatewayList_2;
  const options = makes.map(({ id, title }) => ({ id, title: appText(title) }));
  return { ...controller, choice: { key: "aircon_type", label: appText("选择网关："), options } };
}
