import { expect, test } from "vitest";
import { convertSnToType } from "./DeviceType";

test.each([
  [undefined, "unknown"],
  ["", "unknown"],
  ["32011010003", "switchControl"],
  ["32011010003A7F0", "switchControl"],
  [32011010003, "switchControl"],
  ["3201101000", "unknown"],
  ["BA-", "backgroundMusic"],
  ["KRVLeChange123", "KRVLeChange"],
  ["krvlechange123", "unknown"],
  ["31713030004", "fourKeyTouchPanel"],
  ["31711100009", "CommonVrvConditionController"],
  ["31731010105", "gateway"],
  ["31731010107", "unknown"],
  ["31744000001", "unknown"],
  ["32031010003", "diraruGateway"],
  ["32031010005", "blueToothGateway"],
])("the serial number %s belongs to the type %s", (sn, type) => {
  expect(convertSnToType(sn)).toBe(type);
});
